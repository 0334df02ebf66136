import type { Dashboard, Flow } from '../flow';

/** The login lets only approved clients in, so the other states are written into its record here. */
function inState(approvalflag: 'N' | 'R', dashboard: Dashboard): Dashboard {
  dashboard.session.loginInfo = { ...dashboard.session.loginInfo, approvalflag };
  return dashboard;
}

async function chooseFirstBank({ nav, apiService, session, page }: Dashboard): Promise<void> {
  const { cursor1 } = await apiService.ask(
    '/api/quandimore/Get_KAVUBANK',
    { Device_Id: 'sid', request_from: 'MB' },
    page,
  );
  const BankList = cursor1.map((row) => ({ ...row, BANK_LOGO: session.pictureOf(row.BANK_LOGO) ?? '' }));
  await nav.openModal('BanklistModalPage', { BankList, PageName: 'HomePage' });
}

export const profilePages: Flow[] = [
  { name: 'Client profile: new', open: (dashboard) => inState('N', dashboard).nav.push('TabPage') },
  { name: 'Client profile: rejected', open: (dashboard) => inState('R', dashboard).nav.push('TabPage') },
  { name: "Client's first bank", open: (dashboard) => chooseFirstBank(inState('N', dashboard)) },
  {
    name: "Client's bank accounts: linking",
    hint: 'Add the customer 100102: account 003011001021, mobile 9800000102, born 21 July 1992',
    phones: ['rich'],
    open: ({ nav }) => nav.push('SetBankDetailsPage', { back: 'profile' }),
  },
];
