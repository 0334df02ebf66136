import type { BeneficiaryRecord, IfscLookupRequest, MobileAccountsRequest } from '#contract';
import { bankIdentity, bankUser } from '../session/bank-identity';
import type { UserLoginDataService } from '../session/user-login-data.service';

/** The accounts of this bank that belong to a mobile number. */
export function accountsOfMobile(
  session: UserLoginDataService,
  CBS: string | undefined,
  MobNo: string,
): MobileAccountsRequest {
  const { Client_Mst_ID, CORPORATE_FLAG, ...identity } = bankIdentity(session, CBS);
  return {
    corporateFlag: identity.Inet_Corporate_Flag,
    corporateId: identity.Inet_Corp_Id,
    opKeyword: 'ACLISTMOB',
    Client_Mst_Id: Client_Mst_ID,
    MobNo,
    ...identity,
    Corporate_Flag: CORPORATE_FLAG,
    loginInfo: session.loginInfo,
    Request_From: 'MB',
    Accept_Reject: 'Y',
    Session_Id: '',
    Source: '',
    Device_Id: '',
    Insti_Sub_Mst_Id: '',
    CBS_OTP: '',
    IFSC: '',
    Beneficiary_ID: '',
  };
}

/** The branch of an IFSC. This request names the user of the member bank's record, in either mode. */
export function branchOf(session: UserLoginDataService, IFSC: string): IfscLookupRequest {
  return { Request_From: 'MB', ...bankUser(session, 'N'), IFSC };
}

/** The bank sends this many payees at once: behind a full page there may be another. */
const FULL_PAGE = 200;

/** Where the next page of payees begins, for `Bene_Confirm_Flag`; undefined when there is none. */
export function nextPayees(rows: readonly Partial<BeneficiaryRecord>[]): number | undefined {
  const ids = rows.map((row) => Number(row.NEXT_FETCH_ID)).filter((id) => id > 0); // some rows come without one
  return rows.length >= FULL_PAGE && ids.length ? Math.max(...ids) : undefined;
}
