import type {
  YesBbpsMethodRequest,
  YesBillerParamRow,
  YesMethod,
  YesMethodReply,
  YesParamPairs,
  YesReasons,
} from '#contract';
import { withActualString } from '../../../core/server/actual-string';
import { reasonAmong } from '../../../core/server/replies';
import { settings } from '../../../core/settings';
import { BASE } from '../shared/amount-preset';
import { valueOf } from '../shared/parameters';
import { agentOf, Ask, BillScope, firstError } from '../shared/requests';
import { sponsorTail } from '../sponsor/sponsor-billers';
import type { Preset } from './fetched-bill';

// The requests with `withActualString` carry their own JSON text: the order of their fields is part of it.

export const askYes = <M extends YesMethod>(ask: Ask, request: YesBbpsMethodRequest<M> & { Method: M }) =>
  ask('/api/yesbankbbps/GetBBPSRequest', request) as Promise<YesMethodReply<M>>;

export const reasonOfYes = (response: YesReasons | null | undefined): string | undefined =>
  reasonAmong(response?.complianceReason) || firstError(response?.errorList);

/** Whose bill it is. */
export interface Consumer {
  billerId: string;
  params: readonly YesBillerParamRow[];
  mobileNo: string;
  /** The application's name in the store. */
  APP: string;
}

export const appNameIn = (storeLink: string | null | undefined): string =>
  /=(.*)/.exec(storeLink ?? '')?.[1]?.slice(0, 20) ?? '';

function pairsOf(params: Consumer['params']): YesParamPairs {
  const named = params.filter((row) => row.paramName);
  return Object.fromEntries(
    [1, 2, 3, 4, 5].flatMap((place) => [
      [`ParamName${place}`, named[place - 1]?.paramName ?? ''],
      [`Paramvalue${place}`, valueOf(named[place - 1])],
    ]),
  );
}

const idsOf = ({ login }: BillScope) => ({
  Client_Mst_ID: login.CLIENT_MST_ID,
  Bbps_Set_Mst_Id: login.BBPS_SET_MST_ID,
});

export const parametersRequest = (scope: BillScope, billerId: string): YesBbpsMethodRequest<'billerParams'> =>
  withActualString({
    reqval: billerId,
    Method: 'billerParams',
    Method_Name: 'billerParams',
    Cat_Mst_Id: scope.category.CAT_MST_ID,
    ...sponsorTail(scope),
  });

export const fetchRequest = (
  scope: BillScope,
  { billerId, params, mobileNo, APP }: Consumer,
): YesBbpsMethodRequest<'Fetch'> =>
  withActualString({
    Cat_Mst_Id: scope.category.CAT_MST_ID,
    Method: 'Fetch',
    Method_Name: 'Fetch',
    ...agentOf(scope),
    Actual_String: '',
    mobileNo,
    EMAIL: '',
    AADHAAR: '',
    PAN: '',
    INITIATING_CHANNEL: 'MOB',
    IP: settings.bills.yes.fetchIp,
    OS: 'ANDROID',
    APP,
    IMEI: settings.bills.yes.fetchImei,
    billerId,
    ...pairsOf(params),
    ...idsOf(scope),
  });

/** What is to be paid, as it stood when the customer confirmed. */
export interface Order extends Consumer, Preset {
  refId: string;
  quickPay: 'Yes' | 'No';
}

export const payRequest = (scope: BillScope, order: Order, uniquenumber: number): YesBbpsMethodRequest<'Pay'> =>
  withActualString({
    Cat_Mst_Id: scope.category.CAT_MST_ID,
    ...agentOf(scope),
    Method: 'Pay',
    Method_Name: 'Pay',
    INITIATING_CHANNEL: 'MOB',
    IP: settings.bills.yes.payIp,
    MAC: '',
    APP: order.APP,
    OS: 'ANDROID',
    IMEI: settings.bills.yes.payImei,
    amount: Number(order.Amount),
    currencycode: '356',
    custConvFee: '0',
    couCustConvFee: '0',
    bbpsPGName: 'YesPay',
    bbpsPGamount: '',
    authIdCode: '',
    cardHolderName: '',
    cardType: '',
    currency: 'INR',
    encryptedCardNumber: '',
    expiryMonth: '',
    expiryYear: '',
    firstName: '',
    issuerRefNo: '',
    lastName: '',
    txRefNo: uniquenumber,
    txnDateTime: new Date().toISOString(),
    txnType: 'SALE',
    billerId: order.billerId,
    EMAIL: scope.login.EMAILID,
    AADHAAR: '',
    PAN: '',
    mobileNo: order.mobileNo,
    Payinfoname: 'Remarks',
    Payinfovalue: 'Cash Received',
    PayinfopaymentMode: 'Cash',
    quickPay: order.quickPay,
    splitPay: 'No',
    offusPay: 'Yes',
    refId: order.refId,
    clientRequestId: uniquenumber,
    ...pairsOf(order.params),
    TagName1: order.amountLabel === BASE ? '' : order.amountLabel,
    TagValue1: order.BillAmount,
    Actual_String: '',
    ...idsOf(scope),
  });
