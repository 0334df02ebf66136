import { forgetOldPayments, OpenPayments } from './open-payments';

it('leaves nothing on the phone that is older than a day, however often it was kept', () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const payments = new OpenPayments<string>('recharges');
  payments.keep('old', 'O');
  vi.setSystemTime(Date.now() + 23 * 3_600_000);
  payments.keep('old', 'O');
  payments.keep('new', 'N');
  vi.setSystemTime(Date.now() + 2 * 3_600_000);

  forgetOldPayments();
  expect(Object.entries(localStorage).join()).toMatch(/recharges,\[\["new"/);
  expect(new OpenPayments('recharges').all()).toEqual([['new', 'N']]);
  vi.setSystemTime(Date.now() + 24 * 3_600_000);
  forgetOldPayments();
  expect(localStorage).toHaveLength(0);
  vi.useRealTimers();
});
