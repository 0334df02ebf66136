import type { Flow } from '../flow';

const found = {
  agentID: 'SLVN0001',
  amount: '148650',
  billerID: 'UJVA00000MH01',
  txnDate: '2026-03-05',
  txnRefID: 'SL016064000000000001',
  txnStatus: 'SUCCESS',
};
const savings = { ACCOUNT_NUMBER: '003011001011', ACCOUNT_NAME: 'Asha Kulkarni', GL_NAME: 'Savings Bank' };

export const bbpsFlows: Flow[] = [
  // The phone decides the flow: `rich` has the generic one, `asha` Dore and `shop` YES.
  { name: 'Bills: pay (rich generic, asha Dore, shop YES)', open: (dashboard) => dashboard.morePage() },
  {
    name: 'Bills, generic: search and complain',
    phone: 'rich',
    open: ({ nav }) => nav.push('BbpsTransactionSearchPage'),
  },
  { name: 'Bills, generic: complaint status', phone: 'rich', open: ({ nav }) => nav.push('BbpsComplaintStatusPage') },
  { name: 'Bills, generic: history', phone: 'rich', open: ({ nav }) => nav.push('TransactionHistoryPage') },
  {
    name: 'Bills, generic: electricity billers',
    phone: 'rich',
    open: ({ nav, session }) =>
      nav.openModal('ElectricBillModalPage', { CategoryName: session.doreBBPSCategoryList[0]! }),
  },
  {
    name: 'Bills, generic: accounts to pay from',
    open: ({ nav }) => nav.openModal('DropdownPayAccountListPage', { title: 'Pay from', payaccountList: [savings] }),
  },
  { name: 'Bills, generic: ways to pay', open: ({ nav }) => nav.openModal('MasterModalForAllPage') },
  { name: 'Bills, generic: ways to pay, with cash', open: ({ nav }) => nav.openModal('BbpsPaymentModelPage') },
  { name: 'Bills, generic: ways to pay, as a panel', open: ({ nav }) => nav.openModal('PayOptionModalPage') },

  { name: 'Bills, Dore: complaint', open: (dashboard) => dashboard.onBBChange('RC') },
  { name: 'Bills, Dore: complaint status', open: (dashboard) => dashboard.onBBChange('CS') },
  { name: 'Bills, Dore: search', open: ({ nav }) => nav.push('DoreTransactionSearchPage') },
  {
    name: 'Bills, Dore: payments found',
    open: ({ nav }) => nav.openModal('DoreTransactionDataModalPage', { page: 'ser', data: [found] }),
  },
  { name: 'Bills, Dore: history', open: ({ nav }) => nav.push('DoreTransactionHistoryPage') },

  { name: 'Bills, YES: complaint', phone: 'shop', open: (dashboard) => dashboard.onBBChange('RC') },
  { name: 'Bills, YES: complaint status', phone: 'shop', open: (dashboard) => dashboard.onBBChange('CS') },
  { name: 'Bills, YES: search', phone: 'shop', open: ({ nav }) => nav.push('YesTransactionSearchPage') },
  {
    name: 'Bills, YES: complaint registered',
    phone: 'shop',
    open: ({ nav }) => nav.openModal('YesTransactionDataModalPage', { page: 'reg', data: 'CC0000000001' }),
  },
  { name: 'Bills, YES: status history', phone: 'shop', open: ({ nav }) => nav.push('YesUserHistoryPage') },
  { name: 'Bills, YES: history', phone: 'shop', open: ({ nav }) => nav.push('YesTransactionHistoryPage') },
  { name: 'Bills, YES: ways to pay', phone: 'shop', open: ({ nav }) => nav.openModal('YesMasterModalForAllPage') },
];
