import type { LoginInfoRecord, SpendAnalyserRequest, SpendAnalyserRow } from '#contract';

/** The five ways to collect: the donut's word, and the summary's heading and picture. */
export const CHANNELS = [
  { code: 'AADHARPS', word: 'AADHAR', heading: 'AADHAR PAY', icon: 'assets/imgs/xs-1.png' },
  { code: 'UPIVPA', word: 'VPA', heading: 'UPI', icon: 'assets/imgs/xs-2.png' },
  { code: 'UPIFIXQR', word: 'Fix QR', heading: 'UPI Fix QR', icon: 'assets/imgs/xs-3.png' },
  { code: 'UPIAMTQR', word: 'Amount QR', heading: 'UPI AMOUNTWISE QR', icon: 'assets/imgs/xs-3.png' },
  { code: 'PAYG', word: 'GATEWAY', heading: 'PAYMENT GATEWAY', icon: 'assets/imgs/xs-4.png' },
];

export const TOTAL = 'TOTAL';

/** Of several rows with one code the last counts. */
export const rowOf = (rows: SpendAnalyserRow[], code: string) => rows.findLast((row) => row.GATEWAY_CODE === code);

export const spendAnalyserRequest = (
  login: LoginInfoRecord,
  User_Flag: SpendAnalyserRequest['User_Flag'],
  {
    Client_Mst_Id = login.CLIENT_MST_ID,
    Insti_Sub_Mst_Id = login.INSTI_SUB_MST_ID,
  }: Partial<SpendAnalyserRequest> = {},
): SpendAnalyserRequest => ({
  device_id: '',
  userid: login.LOGIN_USER_ID,
  Client_Mst_Id,
  keyword: 'SPENTANA',
  Insti_Sub_Mst_Id,
  User_Flag,
  CORPORATE_FLAG: login.CORPORATE_FLAG,
});
