import type { ClientBankRow } from '#contract';
import { translated } from '../../../core/format/language';
import { noneIfSaidSo, requireRecords, requireSome } from '../../../core/server/replies';
import type { UserLoginDataService } from '../../../core/session/user-login-data.service';
import type { Ask } from './requests';

/** A linked bank as the pickers show it: `BANK_LOGO` is the address of its full logo, or "". */
export type BbpsClientBankRecord = Omit<ClientBankRow, 'BANK_LOGO' | 'BANK_FULL_LOGO'> & { BANK_LOGO: string };

export const bankRecordOf = (row: ClientBankRow, session: UserLoginDataService): BbpsClientBankRecord => ({
  BANK_NAME: row.BANK_NAME,
  BANK_LOGO: session.pictureOf(row.BANK_FULL_LOGO) ?? '',
  BANK_REG_MST_ID: row.BANK_REG_MST_ID,
  CBS_CUSTOMER_ID: row.CBS_CUSTOMER_ID,
  BBPS_FLAG: row.BBPS_FLAG,
  SECRET_KEY: row.SECRET_KEY,
  INET_CORPORATE_FLAG: row.INET_CORPORATE_FLAG,
  INET_CORP_ID: row.INET_CORP_ID,
  INET_USER_ID: row.INET_USER_ID,
  MOBILE_BANK_TRAN_FLAG: row.MOBILE_BANK_TRAN_FLAG,
  SUB_AG_MST_ID: row.SUB_AG_MST_ID,
  CLIENT_MST_ID: session.loginInfo.CLIENT_MST_ID,
  URL: row.URL,
});

/** The client's linked banks through which bills can be paid. */
export async function Get_BankList(
  ask: Ask,
  { loginInfo }: UserLoginDataService,
  Bank_Reg_Mst_Id?: '',
): Promise<ClientBankRow[]> {
  const request = { Client_Mst_ID: loginInfo.CLIENT_MST_ID, Bank_Reg_Mst_Id };
  const rows = await ask('/api/quandimore/Get_KAVUCLIENTBANK', request).then(requireRecords).catch(noneIfSaidSo);
  return rows.filter((row) => Number(row.BANK_REG_MST_ID) > 0 && row.BBPS_FLAG === 'Y');
}

/** The linked banks, or a bank's accounts: without any the page would stay empty. */
export const requireAccounts = <Row>(rows: Row[]): Row[] => requireSome(rows, translated('Account Not Found'));
