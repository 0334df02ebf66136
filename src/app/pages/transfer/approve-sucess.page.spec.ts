import { showPage } from '../../core/testing/show-page';
import { ApproveSucessPage } from './approve-sucess.page';

it.each([
  ['BENE_M', 'Payee-Payee changed-S1', ['Beneficiary modification', 'Payee changed'], false],
  ['BENE_R', 'Payee-Payee removed', ['Beneficiary Remove', 'Payee removed'], false],
  ['FUND_NEFT', '00-Transfer made-S1', ['Rs. 500.00', '2021-03-05', 'Transfer made'], true],
  ['FUND_IMPS', 'Transfer made', ['Rs. 500.00'], false],
])('the result of a request of the kind %s', async (SHORT_CODE, RESPONSE_MESSAGE, shown, hasAdvice) => {
  const info = { SHORT_CODE, AUTH_VALUE: 'Rs. 500.00', TRANSACTION_DATE: '2021-03-05T00:00:00.000+14:00' };
  const { read } = await showPage(ApproveSucessPage, { params: { info, data: { RESP: { RESPONSE_MESSAGE } } } });
  for (const text of shown) expect(read()).toContain(text);
  expect(read()).not.toMatch(/S1|00-/);
  expect(read().includes('Generate PDF')).toBe(hasAdvice);
});
