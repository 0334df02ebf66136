import { showPage } from '../../../core/testing/show-page';
import { UserBankModalPage } from './user-bank-modal.page';

it('hands back the ten fields of the chosen bank, with its logos as addresses', async () => {
  const Banklist = [{ BANK_NAME: 'First' }, { BANK_NAME: 'Second', BANK_FULL_LOGO: { data: [1, 2, 3] }, OTHER: 1 }];
  const { page, tap } = await showPage(UserBankModalPage, { params: { Banklist } });
  const close = vi.spyOn(page, 'close').mockReturnValue();
  await tap('Second');
  const bank = close.mock.lastCall?.[0]?.ViewModalData;
  expect(bank).toMatchObject({ BANK_NAME: 'Second', BANK_LOGO: '', BANK_FULL_LOGO: 'data:image/png;base64,AQID' });
  expect(Object.keys(bank ?? {})).toHaveLength(10);
});
