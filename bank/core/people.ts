import type { Paise } from './money.ts';
import { Pin } from './pin.ts';

/** Who owns accounts: a person or a company. */
export interface Customer {
  /** The id in the core banking system. */
  id: string;
  name: string;
  kind: 'I' | 'C';
  mobile: string;
  email: string;
  birthDate: string;
  /** A company has none. */
  gender?: 'F' | 'M' | undefined;
  address: string;
  city: string;
  pincode: string;
  payees: Payee[];
}

/** An internet-banking user: the identity under which somebody acts for a customer. */
export interface User {
  id: string;
  corpId: string | null;
  name: string;
  customer: Customer;
  /** In a company one enters transfers and another approves them. */
  role?: 'maker' | 'checker';
  /** A JPEG. */
  photo?: Buffer;
}

/** Somebody who uses the mobile application: one PIN and phone, one or more users. */
export interface Client {
  id: number;
  /** The mobile number, with which the client logs in. */
  loginId: string;
  name: string;
  kind: 'I' | 'C';
  language: 'E' | 'H' | 'M' | 'G' | 'K';
  users: User[];
  loginPin: Pin;
  transactionPin: Pin;
  /** False until the client has activated the application. */
  active: boolean;
  /** The client has closed his account and cannot register again. */
  closed?: boolean;
  /** What the branch hands to a corporate client for the activation. */
  activationKey?: string;
  /** The branch's code for the client's office. */
  officeCode?: string;
  loggedInElsewhere: boolean;
  fingerprintLogin?: boolean;
  /** The bank does not offer this client the Kavu services. */
  withoutKavu?: boolean;
  merchant: boolean;
  /** Through which service he pays bills: 1 the generic one, 2 Dore, 3 YES. */
  billSet: 1 | 2 | 3;
  lastLogin?: Date;
}

/** Whom a customer pays. */
export interface Payee {
  id: number;
  /** At this bank ("S") or at another one ("O"). */
  type: 'S' | 'O';
  name: string;
  nickname: string;
  accountNumber: string;
  mobile: string;
  email: string;
  address: string;
  pincode: string;
  relation: string;
  ifsc: string;
  bankName: string;
  branchName: string;
  limit: Paise;
  /**
   * A change, or without `change` the removal, that waits for approval. The branch
   * approves it at `approvedAt`; without that time it waits for the company's second user.
   */
  pending?: { approvedAt?: Date; change?: Partial<Payee> };
}

const startLoginPin = '112233';
const startTransactionPin = '445566';

export function newClient(user: User, details: Partial<Client> & { id: number }): Client {
  return {
    loginId: user.customer.mobile,
    name: user.name,
    kind: user.customer.kind,
    language: 'E',
    users: [user],
    loginPin: new Pin(startLoginPin),
    transactionPin: new Pin(startTransactionPin),
    active: true,
    loggedInElsewhere: false,
    merchant: false,
    billSet: 2,
    ...details,
  };
}
