import type { WalletBalanceRequest } from '#contract';
import type { ApiService, CallingPage } from '../server/api.service';
import { requireSuccess } from '../server/replies';

/**
 * The client's collected balance with two decimals, or the total of his institution. Undefined when the
 * server has no balance, and "" when it has something that is no amount.
 */
export async function askCollected(
  apiService: ApiService,
  whose: 'GetBal' | 'GetTotBalance',
  page: CallingPage,
  more?: Partial<WalletBalanceRequest>,
): Promise<string | undefined> {
  const { CLIENT_MST_ID, LOGIN_USER_ID, CORPORATE_FLAG } = apiService.loginuserdata.loginInfo;
  const request = {
    client_mst_id: CLIENT_MST_ID,
    device_id: '',
    login_user_id: LOGIN_USER_ID,
    request_from: 'MB',
    CORPORATE_FLAG,
    ...more,
  };
  const { result } = requireSuccess(await apiService.ask(`/api/quandimore/${whose}`, request, page));
  if (result == null) return undefined;
  // The server adds up in floating point: a rest such as 1e-13 is nothing.
  const balance = Number(String(result).replaceAll(',', '').trim() || NaN);
  return Number.isNaN(balance) ? '' : balance.toFixed(2);
}
