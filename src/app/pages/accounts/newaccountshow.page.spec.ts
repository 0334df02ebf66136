import { showPage } from '../../core/testing/show-page';
import { NewaccountshowPage } from './newaccountshow.page';

it('each kind leads to its accounts', async () => {
  const { opened, tap } = await showPage(NewaccountshowPage);
  for (const kind of ['Saving A/C', 'Deposit A/C', 'Loan A/C']) await tap(kind);
  expect(opened).toEqual(
    ['OPAC', 'FDAC', 'LMAC'].map((accountkeyword) => ['NewaccountlistshowPage', { accountkeyword }]),
  );
});
