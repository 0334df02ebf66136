import type { ClientBankDetailsRequest, ClientBankRecord, LoginInfoRecord } from '#contract';
import type { Check } from '../../../controls/field/form-checks';
import { textOf } from '../../../core/format/texts';
import { isMarker } from '../built-in-pictures';
import type { Proof } from '../pictures';

type Id = number | string;

/** The account that is shown, changed or added. It is always replaced whole, so it holds nothing of another one. */
export interface AccountInHand {
  /** "" for an account that is being added. */
  CLIENT_BANK_MST_ID: Id;
  IFSC_CODE: string;
  AC_NUMBER: string;
  BANK_AC_NAME: string;
  Bank_Ac_Type: string;
  DEFAULT_FLAG: string;
  SelectedBANK_REG_MST_ID: Id;
  CBS_CUSTOMER_ID: Id;
  CBS_CUSTOMER_MOBNO: Id;
  proof: Proof;
  /** The bank has answered the request for the details, which bring the proof. */
  detailed?: true;
  /** What the IFSC search has found. */
  branch?: { bank_name: string; branch_name: string };
}

export const accountOf = (row: ClientBankRecord, proof: Proof = {}): AccountInHand => ({
  CLIENT_BANK_MST_ID: row.CLIENT_BANK_MST_ID,
  IFSC_CODE: textOf(row.BANK_IFSC),
  AC_NUMBER: textOf(row.BANK_AC_NUMBER),
  BANK_AC_NAME: textOf(row.BANK_AC_NAME),
  Bank_Ac_Type: textOf(row.BANK_AC_TYPE),
  DEFAULT_FLAG: textOf(row.DEFAULT_FLAG),
  SelectedBANK_REG_MST_ID: row.BANK_REG_MST_ID ?? '',
  CBS_CUSTOMER_ID: row.CBS_CUSTOMER_ID ?? '',
  CBS_CUSTOMER_MOBNO: row.CBS_CUSTOMER_MOBNO ?? '',
  proof,
});

export const newAccount = (): AccountInHand => accountOf({ CLIENT_BANK_MST_ID: '', DEFAULT_FLAG: 'N' });

export const isMemberBank = (id: Id | null | undefined): boolean => Number(id) > 0;

/** An account at bank 1 has no details to ask for. */
export const lacksDetails = (account: AccountInHand): boolean =>
  !account.detailed && Number(account.SelectedBANK_REG_MST_ID) !== 1;

export type AccountField = 'IFSC' | 'type' | 'number' | 'name' | 'proof';

export function checksOf(account: AccountInHand, OpFlag: 'N' | 'M'): Check<AccountField>[] {
  const { IFSC_CODE, Bank_Ac_Type, AC_NUMBER, BANK_AC_NAME, proof } = account;
  return [
    ['IFSC', !IFSC_CODE, 'Enter IFSC CODE'],
    ['IFSC', IFSC_CODE.length !== 11, 'Enter 11 Digit IFSC CODE'],
    ['IFSC', !/[A-Z\d]$/.test(IFSC_CODE), 'Enter Valid IFSC CODE'],
    ['type', !Bank_Ac_Type, 'Enter Account Type'],
    ['number', !AC_NUMBER, 'Enter Account Number'],
    ['number', /\D/.test(AC_NUMBER), 'Enter Valid Account Number'],
    ['name', !BANK_AC_NAME.trim(), 'Enter Account Name'],
    ['name', /[^A-Za-z\d ]/.test(BANK_AC_NAME), 'Enter Valid Account Name'],
    ['proof', proof.id === undefined, 'Select Bank Proof'],
    // The marker must not overwrite a stored picture.
    ['proof', OpFlag === 'M' && isMarker(proof.picture), 'Bank Proof is Required'],
  ];
}

export const detailsRequest = (
  login: LoginInfoRecord,
  Opflag: ClientBankDetailsRequest['Opflag'],
  account: AccountInHand,
): ClientBankDetailsRequest => ({
  Client_Bank_Mst_Id: account.CLIENT_BANK_MST_ID,
  Client_Mst_Id: login.CLIENT_MST_ID ?? '',
  Bank_Ac_Number: account.AC_NUMBER,
  Bank_Ifsc: account.IFSC_CODE,
  Bank_Ac_Name: account.BANK_AC_NAME,
  Default_Flag: account.DEFAULT_FLAG,
  Bank_Ac_Type: account.Bank_Ac_Type,
  Bank_Reg_Mst_Id: account.SelectedBANK_REG_MST_ID,
  Cbs_Customer_Id: account.CBS_CUSTOMER_ID,
  Cbs_Customer_Mobno: account.CBS_CUSTOMER_MOBNO,
  Opflag,
  login_user_id: login.LOGIN_USER_ID,
  Insti_Sub_Mst_Id: login.INSTI_SUB_MST_ID ?? '',
  CORPORATE_FLAG: login.CORPORATE_FLAG,
  Corporate_Flag: login.CORPORATE_FLAG,
  DocMstID_Bank: account.proof.id ?? null,
  Doc_IMG_Bank: account.proof.picture ?? null,
});
