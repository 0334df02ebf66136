import { showPage } from '../../../core/testing/show-page';
import { dialogs } from '../../../device/dialogs';
import { KavuPermissionPage } from './kavu-permission.page';
import { UpimodalPage } from './upimodal.page';
import { UseKavuPage } from './use-kavu.page';

afterEach(() => vi.restoreAllMocks());

it.each([
  ['N', false, 'SUCCESS', 'Kavu facility is not available.'],
  ['Y', false, 'SUCCESS', 'Please Accept Terms & Conditions.'],
  [undefined, true, 'Accepted before', 'Accepted before'],
  ['Y', true, 'success', undefined],
])('the activation with flag %s, tick %s and answer %s says: %s', async (KAVU_APP_FLAG, ticked, msg, text) => {
  const alert = vi.spyOn(dialogs, 'alert').mockReturnValue();
  vi.spyOn(dialogs, 'confirm').mockReturnValue(false);
  const bank = { '/api/quandimore/Kavu_Accept_Term': { msg } };
  const { page, opened, asked } = await showPage(KavuPermissionPage, { login: { KAVU_APP_FLAG }, bank });
  page['chkTerm'].set(ticked);
  await page['Save']();
  expect(alert.mock.lastCall?.[0]).toBe(text);
  expect(asked).toHaveLength(ticked ? 1 : 0);
  expect(opened).toEqual(text ? [] : [['BankAccountDetailsPage']]);
});

it.each([
  ['1', 'https://video.example/1', true],
  [1, 'javascript:alert("https://")', false],
  [undefined, 'https://video.example/1', false],
])('with the switch %s the address %s is framed: %s', async (pVideoFlag, linkvideo, framed) => {
  const { element } = await showPage(UseKavuPage, { params: { pVideoFlag, linkvideo } });
  expect(!!element.querySelector('iframe')).toBe(framed);
});

it.each([
  ['UPD', ['Ifsc Code', 'Customer VPA', 'Account No', 'Amount']],
  ['MIP', ['Ifsc Code', 'Account No', 'Amount']],
  [undefined, ['Amount']],
])('the UPI details for %s ask for %o', async (PaymentOption, fields) => {
  const { element } = await showPage(UpimodalPage, { params: { PaymentOption } });
  const labels = [...element.querySelectorAll('ion-input')].map(({ label }) => label);
  expect(labels).toEqual(fields.map((field) => `Enter ${field}`));
});
