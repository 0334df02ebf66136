import type { BankMenuRecord } from '#contract';
import type { Opening } from '../../core/navigation/page-map';

type Keys = Record<string, Opening>;

/*
 * Which page a key of the bank's menu opens. The three levels of the menu know different keys, and some keys lead
 * elsewhere on another level.
 */
const onEveryLevel: Keys = {
  P2A: ['ImpsEntryPage'],
  P2P: ['ImpsP2pPage'],
  ATMCard: ['AtmcardPage'],
  ChqBookRequest: ['ChqBookReqPage'],
  StopPayRequest: ['StopPayReqPage'],
};

const onUpperLevels: Keys = {
  ...onEveryLevel,
  Rtgs: ['TestBankTransferPage', { Type: 'RTGS' }],
  Neft: ['TestBankTransferPage', { Type: 'NEFT' }],
  Own: ['TestBankTransferPage', { Type: 'OWN' }],
  Other: ['TestBankTransferPage', { Type: 'OTHER' }],
  GreenPIN: ['GreenPinPage'],
  TopupCard: ['CardDashboardPage'],
  CardDashboard: ['CardDashboardPage'],
  'Open Investment': ['FDRDAccountPage'],
  'Close Investment': ['CloseInvestmentPage'],
  'Cheque Intimation': ['ChequeBookIntemationPage'],
  InterestCertificate: ['InterestCertiPage'],
  STDExecution: ['StdExecutionPage'],
  compositeUpi: ['CompositeUpiPage'],
  QRPage: ['QRPage'],
};

export const dashboardKeys: Keys = {
  ...onUpperLevels,
  Imps: ['ImpsPage'],
  EnquiryPage: ['EnquiryPage'],
  ApprovalPage: ['ApprovalPage'],
  'Transaction A/c': ['NewaccountlistshowPage', { accountkeyword: 'OPAC' }],
  'Deposite A/c': ['NewaccountlistshowPage', { accountkeyword: 'FDAC' }],
  'Deposit A/c': ['NewaccountlistshowPage', { accountkeyword: 'FDAC' }],
  'Loan A/c': ['NewaccountlistshowPage', { accountkeyword: 'LNAC' }],
  'Other A/c': ['NewaccountlistshowPage', { accountkeyword: 'OTHAC' }],
  Complaints: ['ComplaintPage'],
  LoanApplicationPage: ['LoanApplicationPage'],
  Kyc: ['CustomerKycPagenewPage'],
  electricBillPaymentPage: ['ElectricBillPaymentPage'],
};

export const subMenuKeys: Keys = {
  ...onUpperLevels,
  Imps: ['TestBankTransferPage', { Type: 'IMPS' }],
};

export const miniSubMenuKeys: Keys = {
  ...onEveryLevel,
  'MMID Generation': ['MmidGenerationPage'],
  compositePay: ['CompositePayPage'],
  TopupCard: ['TopupCardPage'],
};

/** The page of a key, exactly as the bank writes it; nothing for one that the level does not know. */
export function pageOf(keys: Keys, key: string | null | undefined): Opening | undefined {
  return key != null && Object.hasOwn(keys, key) ? keys[key] : undefined;
}

/** A card of the dashboard. */
export interface BankMenuGroup {
  headerName: string;
  menus: BankMenuRecord[];
}

/** The dashboard's cards, in their order, with the rows that have a place there. */
export function groupsOf(rows: BankMenuRecord[]): BankMenuGroup[] {
  return Array.from({ length: 10 }, (_, index) => {
    const menus = rows.filter(({ GROUP_POSITION }) => GROUP_POSITION != null && Number(GROUP_POSITION) === index + 1);
    return { headerName: menus[0]?.GROUP_NAME ?? '', menus };
  }).filter(({ menus }) => menus.length > 0);
}

/** The rows that open under this one. The ids are compared as the bank sends them. */
export function rowsUnder(rows: BankMenuRecord[], { MOBILE_MENU_MST_ID }: BankMenuRecord): BankMenuRecord[] {
  return rows.filter(({ PARENT_MENU_MST_ID }) => PARENT_MENU_MST_ID === MOBILE_MENU_MST_ID);
}

/** What a tile of the second level opens when it is not the page of its key: payees, or the third level. */
export function openingBelow(row: BankMenuRecord, rows: BankMenuRecord[]): Opening | undefined {
  const caption = row.CAPTION_NAME?.trim() ?? '';
  if (row.CHILD_FLAG === 'TRUE') {
    if (/^Benefici[ae]ry$/.test(caption)) return ['BeneficieryPage'];
    if (/^Own Benefici[ae]ry$/.test(caption)) return ['BeneficieryPage', { benePageName: caption }];
    return ['MiniSubMenuPage', { subChildArray: rowsUnder(rows, row), menu: row }];
  }
  if (row.CHILD_FLAG === 'FALSE' && /^(Own|Other) Beneficiary$/.test(row.PAGE_NAME?.trim() ?? ''))
    return ['BeneficieryPage', { benePageName: caption }];
  return undefined;
}
