import { storage } from '../../device/storage';
import { forgetOldPayments, OpenPayments } from './open-payments';

it('leaves nothing on the phone that is older than a day, or comes from a version that kept names', () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const payments = new OpenPayments<string>('recharges');
  payments.keep('old', 'O');
  storage.set('busPayments', '[["1",{"at":0,"note":{"choice":"Asha, Aadhaar 729400100101"}}]]');
  vi.setSystemTime(Date.now() + 23 * 3_600_000);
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
