import { BILL_PHONES, EMPTY, SAMPLE, type Flow } from '../flow';

const found = {
  agentID: 'SLVN0001',
  amount: '148650',
  billerID: 'UJVA00000MH01',
  txnDate: '2026-03-05',
  txnRefID: 'SL016064000000000001',
  txnStatus: 'SUCCESS',
};
const savings = { ACCOUNT_NUMBER: '003011001011', ACCOUNT_NAME: 'Asha Kulkarni', GL_NAME: 'Savings Bank' };

const generic: Flow[] = [
  {
    name: 'Bills, generic: search and complain',
    hint: 'Pay a bill first, then search for 9800000113',
    open: ({ nav }) => nav.push('BbpsTransactionSearchPage'),
  },
  { name: 'Bills, generic: complaint status', open: ({ nav }) => nav.push('BbpsComplaintStatusPage') },
  { name: 'Bills, generic: history', hint: EMPTY, open: ({ nav }) => nav.push('TransactionHistoryPage') },
  {
    name: 'Bills, generic: electricity billers',
    open: ({ nav, session }) =>
      nav.openModal('ElectricBillModalPage', { CategoryName: session.doreBBPSCategoryList[0]! }),
  },
  {
    name: 'Bills, generic: accounts to pay from',
    hint: SAMPLE,
    open: ({ nav }) => nav.openModal('DropdownPayAccountListPage', { title: 'Pay from', payaccountList: [savings] }),
  },
  { name: 'Bills, generic: ways to pay', open: ({ nav }) => nav.openModal('MasterModalForAllPage') },
  { name: 'Bills, generic: ways to pay, with cash', open: ({ nav }) => nav.openModal('BbpsPaymentModelPage') },
  { name: 'Bills, generic: ways to pay, as a panel', open: ({ nav }) => nav.openModal('PayOptionModalPage') },
];

const dore: Flow[] = [
  { name: 'Bills, Dore: complaint', open: (dashboard) => dashboard.onBBChange('RC') },
  {
    name: 'Bills, Dore: complaint status',
    hint: 'Empty until a complaint is registered',
    open: (dashboard) => dashboard.onBBChange('CS'),
  },
  { name: 'Bills, Dore: search', open: ({ nav }) => nav.push('DoreTransactionSearchPage') },
  {
    name: 'Bills, Dore: payments found',
    hint: SAMPLE,
    open: ({ nav }) => nav.openModal('DoreTransactionDataModalPage', { page: 'ser', data: [found] }),
  },
  { name: 'Bills, Dore: history', hint: EMPTY, open: ({ nav }) => nav.push('DoreTransactionHistoryPage') },
];

const yes: Flow[] = [
  { name: 'Bills, YES: complaint', open: (dashboard) => dashboard.onBBChange('RC') },
  { name: 'Bills, YES: complaint status', open: (dashboard) => dashboard.onBBChange('CS') },
  { name: 'Bills, YES: search', open: ({ nav }) => nav.push('YesTransactionSearchPage') },
  {
    name: 'Bills, YES: complaint registered',
    hint: SAMPLE,
    open: ({ nav }) => nav.openModal('YesTransactionDataModalPage', { page: 'reg', data: 'CC0000000001' }),
  },
  { name: 'Bills, YES: status history', open: ({ nav }) => nav.push('YesUserHistoryPage') },
  { name: 'Bills, YES: history', hint: EMPTY, open: ({ nav }) => nav.push('YesTransactionHistoryPage') },
  { name: 'Bills, YES: ways to pay', open: ({ nav }) => nav.openModal('YesMasterModalForAllPage') },
];

const on = (phones: string[], pages: Flow[]): Flow[] => pages.map((page) => ({ ...page, phones }));

export const billPages = [
  ...on(BILL_PHONES.generic, generic),
  ...on(BILL_PHONES.Dore, dore),
  ...on(BILL_PHONES.YES, yes),
];
