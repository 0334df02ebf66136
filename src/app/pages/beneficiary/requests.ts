import type {
  AccountDetailRequest,
  BeneficiaryListRequest,
  BeneficiaryRecord,
  BeneficiarySaveRequest,
} from '#contract';
import { bankIdentity } from '../../core/session/bank-identity';
import { UserLoginDataService } from '../../core/session/user-login-data.service';

const NOTHING = { Session_Id: '', Source: '', Device_Id: '' } as const;
const SENT = { Request_From: 'MB', Accept_Reject: 'Y' } as const;
const UNUSED = { Reject_Reason: '', CBS_OTP: '', RRN_Number: '' } as const;

/** A page of the customer's payees: those behind this key. */
export function payeeListOf(session: UserLoginDataService, CBS: string, after: number): BeneficiaryListRequest {
  const { loginInfo } = session;
  const identity = bankIdentity(session, CBS);
  return {
    ...identity,
    Client_Mst_Id: identity.Client_Mst_ID,
    Tran_Mode: 'ALL',
    Bene_Type_Flag: 'A',
    Bene_Confirm_Flag: `Y|${after}`,
    ...SENT,
    ...NOTHING,
    ...UNUSED,
    Request_Mode: '',
    Trancode: '',
    Corporate_Flag: identity.CORPORATE_FLAG,
    loginInfo,
    Insti_Sub_Mst_Id: loginInfo.INSTI_SUB_MST_ID ?? '',
    login_user_id: loginInfo.LOGIN_USER_ID ?? '',
  };
}

/** A payee as a page holds him; some of it may be missing. */
export type HeldPayee = Partial<Omit<BeneficiaryRecord, 'MAX_TRAN_LIMIT'>> & {
  MAX_TRAN_LIMIT?: number | string;
  /** The address of a branch elsewhere. */
  Branch_Location?: string;
};

/** What is left out when the page does not hold it; everything else is then sent as an empty text. */
const LEFT_OUT: Record<BeneficiarySaveRequest['Flag'], readonly (keyof BeneficiarySaveRequest)[]> = {
  N: [],
  M: [
    'Bene_Type_Flag',
    'Bene_Account_Number',
    'Bene_Address',
    'Bene_Relation',
    'Bank_Name',
    'Bank_Branch_Name',
    'Max_Tran_Limit',
  ],
  R: ['Bank_Branch_Name', 'Max_Tran_Limit'],
};

/** Asks the bank to add, change or remove a payee. */
export function saveOf(
  session: UserLoginDataService,
  CBS: string,
  Flag: BeneficiarySaveRequest['Flag'],
  payee: HeldPayee,
  TPIN: string,
): BeneficiarySaveRequest {
  const { loginInfo } = session;
  const { Client_Mst_ID, CORPORATE_FLAG, Customer_ID, ...identity } = bankIdentity(session, CBS);
  const isNew = Flag === 'N';
  const ofPayee: Partial<BeneficiarySaveRequest> = {
    Bene_Type_Flag: payee.BENE_TYPE_FLAG,
    Bene_Account_Number: payee.BENE_ACCOUNT_NUMBER,
    Bene_Name: payee.BENE_NAME,
    Bene_Nickname: payee.BENE_NICKNAME,
    Bene_Address: payee.BENE_ADDRESS ?? undefined,
    Bene_Pincode: payee.BENE_PINCODE ?? undefined,
    Bene_Mobno: payee.BENE_MOBNO,
    Bene_Emailid: '',
    Bene_Relation: payee.BENE_RELATION,
    Ifsc_Code: Flag === 'R' ? payee.IFSC_CODE : payee.IFSC_CODE?.toUpperCase(),
    Bank_Name: Flag === 'R' && payee.BENE_TYPE_FLAG !== 'S' ? '' : payee.BANK_NAME,
    Bank_Branch_Name: payee.BANK_BRANCH_NAME ?? undefined,
    Branch_Location: isNew ? payee.Branch_Location : '',
    Max_Tran_Limit: payee.MAX_TRAN_LIMIT,
  };
  const held = Object.entries(ofPayee).map(([field, value]) => [
    field,
    value ?? (LEFT_OUT[Flag].includes(field as keyof BeneficiarySaveRequest) ? undefined : ''),
  ]);
  return {
    ...identity,
    Client_Mst_Id: Client_Mst_ID,
    Customer_ID: !isNew && CBS === 'Y' ? loginInfo.CBS_CUSTOMER_ID : Customer_ID,
    Tran_Mode: 'ALL',
    Flag,
    ...(Object.fromEntries(held) as typeof ofPayee),
    Insti_Sub_Mst_Id: loginInfo.INSTI_SUB_MST_ID ?? '',
    login_user_id: loginInfo.LOGIN_USER_ID,
    ...SENT,
    ...NOTHING,
    ...UNUSED,
    ...(isNew
      ? {
          Request_Mode: '',
          Trancode: '',
          CORPORATE_FLAG,
          Client_Mst_ID,
          Corporate_Flag: CORPORATE_FLAG,
          loginInfo,
          IFSC: '',
        }
      : { Corporate_Flag: 'I', Beneficiary_ID: payee.BENE_MST_ID }),
    TPIN,
  };
}

/** Whose account of this bank has this number. */
export function holderOf(session: UserLoginDataService, CBS: string, Account_No: string): AccountDetailRequest {
  const { loginInfo } = session;
  const identity = bankIdentity(session, CBS);
  return {
    ...identity,
    Insti_Sub_Mst_Id: loginInfo.INSTI_SUB_MST_ID ?? '',
    login_user_id: loginInfo.LOGIN_USER_ID ?? '',
    Tran_Mode: 'ALL',
    Corporate_Flag: identity.CORPORATE_FLAG,
    Account_No,
  };
}
