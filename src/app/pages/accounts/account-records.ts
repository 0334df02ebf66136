import type {
  AccountCaptionRow,
  AccountDetailsRequest,
  AccountDetailsRow,
  AccountRecord,
  AcKeyword,
  DetailsKeyword,
  SelectedBankRecord,
} from '#contract';
import { selectedBankOf } from '../../core/bank-identity';
import type { UserLoginDataService } from '../../core/user-login-data.service';

const detailsKeywords: Partial<Record<AcKeyword, DetailsKeyword>> = { OPAC: 'OPDET', FDAC: 'FDDET', LNAC: 'LNDET' };

/** Which kind of details the accounts of such a list have. */
export const detailsKeyword = (list: AcKeyword | undefined): DetailsKeyword =>
  (list && detailsKeywords[list]) ?? 'OTHDET';

/** Asks for the details of one account. */
export function accountDetailsRequest(
  { loginInfo }: UserLoginDataService,
  { ACCOUNT_NUMBER }: AccountRecord,
  bank: SelectedBankRecord = selectedBankOf(loginInfo),
): AccountDetailsRequest {
  return {
    Bank_Reg_Mst_Id: bank.BANK_REG_MST_ID,
    Client_Mst_ID: loginInfo.CLIENT_MST_ID,
    Secret_Key: bank.SECRET_KEY,
    Account_No: ACCOUNT_NUMBER,
    url: bank.URL,
    Insti_Sub_Mst_Id: loginInfo.INSTI_SUB_MST_ID,
    login_user_id: loginInfo.LOGIN_USER_ID,
  };
}

export type AccountDetails = AccountCaptionRow[] | AccountDetailsRow[];

/** The first row decides for all whether the bank has answered in captions or in fields. */
export const inCaptions = (rows: AccountDetails | undefined): rows is AccountCaptionRow[] => !!rows?.[0]?.CAPTION;

/** What the bank says under a caption; the first one counts. */
export const captionData = (rows: AccountCaptionRow[], caption: string): string | undefined =>
  rows.find(({ CAPTION }) => CAPTION === caption)?.CAPTION_DATA;
