/*
 * Holds the plans from which the bank is filled: customers under their ids, and clients under the
 * names of phones. A client refers to customers by id, so each id in his list needs an entry in
 * the first table. Ids need six digits, because account numbers embed them and are cut at fixed
 * places to get them back. Those of individuals start with 1 and those of companies with 2. The
 * order of the clients matters too, since their numeric ids are counted from it.
 */
import type { Client, User } from '../people.ts';
import type { Product } from '../products.ts';

/** The seeded customers and clients. bank/README.md lists what the forms ask for. */

interface CustomerPlan {
  /**
   * The first word, in capitals, begins the user id, and for a company also the corporate id. The
   * whole name makes the e-mail address.
   */
  name: string;
  /**
   * Decides whether users get a corporate id: "C" does, "I" doesn't. The shop 100112 is an "I" and
   * has none.
   */
  kind: 'I' | 'C';
  /**
   * Also the login id of a client whose plan names no other. The numbers here end in 01 to 15,
   * outside the endings 91 to 98 that make a provider misbehave, so a payment to one of them goes
   * through normally.
   */
  mobile: string;
  /**
   * Year, month and day as text. Companies have a date here as well.
   */
  birthDate: string;
  /**
   * Left out for companies.
   */
  gender?: 'F' | 'M';
  city: string;
  /** What stands in each account today, in rupees. A loan is owed. */
  accounts: [Product, number][];
  /**
   * How many, not who: `seedCustomer` itself starts with an empty list. It ranges from 0 for
   * 100102 to 250 for 100113, so both an empty and a very long list occur.
   */
  payees: number;
  /** In the statement of the first account, when there are to be more than the usual ones. */
  entriesAMonth?: number;
}

/** By their id in the core banking system. */
export const customers: Record<string, CustomerPlan> = {
  100101: {
    name: 'Asha Kulkarni',
    kind: 'I',
    mobile: '9800000101',
    birthDate: '1988-03-14',
    gender: 'F',
    city: 'Pune',
    accounts: [
      ['savings', 184_250.75],
      ['current', 92_310.4],
      ['fixed', 250_000],
      ['recurring', 60_000],
      ['loan', 1_436_820],
      ['shares', 5_000],
    ],
    payees: 9,
  },
  100102: {
    name: 'Nikhil Joshi',
    kind: 'I',
    mobile: '9800000102',
    birthDate: '1992-07-21',
    gender: 'M',
    city: 'Nashik',
    accounts: [['savings', 76_480.2]],
    payees: 0,
  },
  100103: {
    name: 'Farida Shaikh',
    kind: 'I',
    mobile: '9800000103',
    birthDate: '1995-11-02',
    gender: 'F',
    city: 'Pune',
    accounts: [['savings', 118_900]],
    payees: 2,
  },
  100104: {
    name: 'Ishaan Patil',
    kind: 'I',
    mobile: '9800000104',
    birthDate: '1990-01-30',
    gender: 'M',
    city: 'Kolhapur',
    accounts: [['savings', 96_720.5]],
    payees: 1,
  },
  200105: {
    name: 'Omkar Traders',
    kind: 'C',
    mobile: '9800000105',
    birthDate: '2009-04-01',
    city: 'Satara',
    accounts: [['current', 640_300]],
    payees: 3,
  },
  200106: {
    name: 'Sahyadri Foods Pvt Ltd',
    kind: 'C',
    mobile: '9800000106',
    birthDate: '2012-08-16',
    city: 'Pune',
    accounts: [
      ['current', 2_875_400.6],
      ['fixed', 1_000_000],
      ['loan', 3_250_000],
    ],
    payees: 12,
  },
  100107: {
    name: 'Faisal Khan',
    kind: 'I',
    mobile: '9800000107',
    birthDate: '1979-05-09',
    gender: 'M',
    city: 'Mumbai',
    accounts: [
      ['savings', 203_115.3],
      ['fixed', 100_000],
    ],
    payees: 4,
  },
  100108: {
    name: 'Zoya Khan',
    kind: 'I',
    mobile: '9800000108',
    birthDate: '1982-12-18',
    gender: 'F',
    city: 'Mumbai',
    accounts: [['savings', 154_060]],
    payees: 3,
  },
  200109: {
    name: 'Khan Textiles',
    kind: 'C',
    mobile: '9800000109',
    birthDate: '2005-06-01',
    city: 'Mumbai',
    accounts: [['current', 1_184_900.9]],
    payees: 6,
  },
  100110: {
    name: 'Bhavna Iyer',
    kind: 'I',
    mobile: '9800000110',
    birthDate: '1985-09-27',
    gender: 'F',
    city: 'Pune',
    accounts: [['savings', 132_700]],
    payees: 2,
  },
  100111: {
    name: 'Lata Pawar',
    kind: 'I',
    mobile: '9800000111',
    birthDate: '1969-02-11',
    gender: 'F',
    city: 'Solapur',
    accounts: [
      ['savings', 88_450.1],
      ['fixed', 300_000],
    ],
    payees: 2,
  },
  100112: {
    name: 'Shanti Stores',
    kind: 'I',
    mobile: '9800000112',
    birthDate: '1976-10-05',
    gender: 'F',
    city: 'Pune',
    accounts: [
      ['current', 412_650],
      ['savings', 97_300],
    ],
    payees: 5,
    entriesAMonth: 60, // what customers pay at the counter
  },
  100113: {
    name: 'Rohan Mehta',
    kind: 'I',
    mobile: '9800000113',
    birthDate: '1983-06-23',
    gender: 'M',
    city: 'Mumbai',
    accounts: [
      ['savings', 4_820_500.35],
      ['current', 12_640_000],
      ['fixed', 5_000_000],
      ['recurring', 600_000],
      ['loan', 7_400_000],
    ],
    payees: 250,
    entriesAMonth: 1000,
  },
  100114: {
    name: 'Gita Patel',
    kind: 'I',
    mobile: '9800000114',
    birthDate: '1991-08-08',
    gender: 'F',
    city: 'Surat',
    accounts: [['savings', 143_200]],
    payees: 3,
  },
  100115: {
    name: 'Kiran Gowda',
    kind: 'I',
    mobile: '9800000115',
    birthDate: '1987-04-19',
    gender: 'M',
    city: 'Belagavi',
    accounts: [['savings', 167_850]],
    payees: 3,
  },
};

/** Where a customer lives in his city. */
export const homeOf = (id: string) => ({ address: `${(Number(id) % 90) + 4}, Station Road`, pincode: '411005' });

/**
 * Optional fields are written only where a client differs from the defaults, which `newClient` and
 * `seedClient` fill in.
 */
interface ClientPlan {
  /** The customers for whom the client acts, the first one first. */
  customers: string[];
  /** What differs from an individual who is ready to log in. */
  name?: string;
  /**
   * Needed where several clients act for one customer, as the four of 200106 do. Without it they
   * would all log in with the company's mobile number. Theirs run from 9800000116 to 9800000119,
   * after the last customer's 9800000115.
   */
  loginId?: string;
  /**
   * Given to each user of the client. Among the companies' clients, `office` and `family` have
   * none.
   */
  role?: User['role'];
  /**
   * "E" when left out.
   */
  language?: Client['language'];
  /**
   * Holds one value, so a client lacks either the PIN or the activation, not both.
   * "transactionPin" clears that PIN after the client is built and leaves the login PIN set;
   * "activation" makes `active` false.
   */
  without?: 'transactionPin' | 'activation';
  /**
   * Stands only with `office`, the company's client that is still to be activated.
   */
  activationKey?: string;
  officeCode?: string;
  /**
   * False when left out.
   */
  loggedInElsewhere?: boolean;
  /**
   * Locks the login PIN only; the transaction PIN stays usable.
   */
  locked?: boolean;
  billSet?: Client['billSet'];
  /**
   * Each plan with a wallet sets this too, and a new wallet needs it as well, since it isn't
   * derived from the amount.
   */
  merchant?: boolean;
  withoutKavu?: boolean;
  /** Rupees that a merchant has collected and not yet transferred. */
  wallet?: number;
  /** For a merchant who is to have more than a few a day. */
  collectionsThisMonth?: number;
  /**
   * A file name, whereas `User.photo` holds the bytes of the picture.
   */
  photo?: string;
}

/** By the name of the phone, up to its hyphen. */
export const clients: Record<string, ClientPlan> = {
  asha: { customers: ['100101'], photo: 'asha.jpg' },
  fresh: { customers: ['100103'], without: 'transactionPin' },
  inactive: { customers: ['100104'], without: 'activation' },
  office: { customers: ['200105'], without: 'activation', activationKey: '778899', officeCode: '2005' },
  maker: {
    customers: ['200106'],
    name: 'Meera Deshmukh',
    loginId: '9800000116',
    role: 'maker',
    merchant: true,
    wallet: 18_250,
  },
  checker: {
    customers: ['200106'],
    name: 'Chetan Rao',
    loginId: '9800000117',
    role: 'checker',
    merchant: true,
    wallet: 246_310.75,
    collectionsThisMonth: 1300,
  },
  family: { customers: ['100107', '100108', '200109'] },
  busy: { customers: ['100110'], loggedInElsewhere: true },
  locked: { customers: ['100111'], locked: true },
  shop: { customers: ['100112'], merchant: true, wallet: 12_480.5, billSet: 3 },
  rich: { customers: ['100113'], withoutKavu: true, billSet: 1 },
  gita: { customers: ['100114'], language: 'G' },
  kiran: { customers: ['100115'], language: 'K' },
  nashik: {
    customers: ['200106'],
    name: 'Nashik Outlet',
    loginId: '9800000118',
    role: 'maker',
    merchant: true,
    wallet: 31_400.25,
  },
  sinnar: {
    customers: ['200106'],
    name: 'Sinnar Outlet',
    loginId: '9800000119',
    role: 'maker',
    merchant: true,
    wallet: 9_870,
  },
};
