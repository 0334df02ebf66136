import { showPage } from '../../core/testing/show-page';
import { NewLoginPage } from './new-login.page';

it('registers the number with which "Login" was tapped, whatever is typed while the bank answers', async () => {
  const { page, asked, opened } = await showPage(NewLoginPage, {
    before: { token: 'phone' },
    bank: {
      '/api/quandimore/Client_Exist': () => {
        page['boMobile'].set('9800000101');
        return { result: '5001-Y' };
      },
      '/auth/local/otpForRegister': {},
      '/api/quandimore/getBankOTP': { cursor1: [{ RESPONSE_CODE: '00' }] as never },
    },
  });
  page['boMobile'].set('9800000102');
  await page['goToNextPage2']();
  expect(asked).toMatchObject([
    [expect.anything(), { Mobile_Number: '9800000102' }],
    [expect.anything(), { mobileno: '9800000102' }],
    [expect.anything(), { login_user_id: '9800000102' }],
  ]);
  expect(opened).toMatchObject([['NewVerifyPage', { pageData: { boMobile: '9800000102' } }]]);
});
