import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { AlertService } from '../../core/alert.service';
import { whenIdle } from '../../core/timing/idle';
import { Navigation } from '../../core/navigation/navigation';
import { ApiService } from '../../core/server/api.service';
import { BankError } from '../../core/server/bank-error';
import { requireNoError } from '../../core/server/replies';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { dialogs } from '../../device/dialogs';
import { HomePage } from './home.page';

const asha = { CLIENT_MST_ID: 5001, LOGIN_USER_ID: '9800000101', CLIENT_NAME: 'Asha Kulkarni', token: 't' };
const askBeforeLogin = vi.fn();
const showToastBottom = vi.fn();
const setRoot = vi.fn();
let session: UserLoginDataService;

beforeEach(() => {
  vi.restoreAllMocks();
  for (const mock of [askBeforeLogin, showToastBottom, setRoot]) mock.mockReset();
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: ApiService, useValue: { CBS: 'Y', BANKCODE: 'SOLVANE', askBeforeLogin } },
      { provide: AlertService, useValue: { showToastBottom } },
      { provide: Navigation, useValue: { setRoot } },
    ],
  });
  session = TestBed.inject(UserLoginDataService);
  session.showloader = session.HideLoader = () => undefined;
  session.beforeLoginInfo = asha;
});

/** Types on the keypad, and tells how many digits then stand on the screen. */
async function type(digits: string, prepare?: (element: HTMLElement) => void) {
  const page = TestBed.createComponent(HomePage);
  const element: HTMLElement = page.nativeElement;
  await whenIdle(); // what stands below the keypad comes then
  await page.whenStable();
  prepare?.(element);
  const keys = [...element.querySelectorAll<HTMLElement>('pin-keypad button')];
  for (const digit of digits) keys.find((key) => key.textContent?.trim() === digit)!.click();
  await page.whenStable();
  return element.querySelectorAll('pin-dots .filled').length;
}

const row = { CLIENT_NAME: 'Asha', REJECT_REASON: 'No photo' };
const refusing = { RESPONSE_CODE: '91', RESPONSE_MESSAGE: 'Core system down' };
const said = () => showToastBottom.mock.calls.flat().join();

it.each([
  ['Success', 'Y', [row], { root: 'BankAccountDetailsPage', stored: true, says: '', digits: 6 }],
  [' ', 'Y', [row], { root: 'BankAccountDetailsPage', stored: true, says: '', digits: 6 }],
  [null, undefined, [], { root: undefined, stored: false, says: 'Service unavailable', digits: 0 }],
  ['SUCCESS', 'Y', [], { root: undefined, stored: false, says: 'Error Occured, please try again.', digits: 6 }],
  ['SUCCESS', 'Y', [refusing], { root: undefined, stored: false, says: 'Core system down', digits: 0 }],
  ['SUCCESS', 'N', [row], { root: 'FirstPage', stored: true, says: 'Something went wrong', digits: 6 }],
  ['SUCCESS', 'P', [row], { root: undefined, stored: false, says: 'pending for approval', digits: 0 }],
  ['SUCCESS', 'R', [row], { root: undefined, stored: true, says: '', digits: 6 }],
  ['SUCCESS', undefined, [row], { root: undefined, stored: false, says: '', digits: 6 }],
  ['Try later', 'Y', [row], { root: undefined, stored: false, says: 'Try later', digits: 0 }],
])('the bank says %s with approval %s', async (msg, po_approvalflag, cursor2, { root, stored, says, digits }) => {
  const rejected = vi.spyOn(dialogs, 'alert').mockReturnValue();
  askBeforeLogin.mockResolvedValue({ code: 1, msg, po_approvalflag, cursor2, token: 'login' });
  expect(await type('1122334')).toBe(digits);
  expect(askBeforeLogin).toHaveBeenCalledOnce();
  expect(setRoot.mock.calls[0]?.[0]).toBe(root);
  expect(session.loginInfo.token).toBe(stored ? 'login' : undefined);
  expect(said()).toContain(says);
  expect(rejected.mock.calls.flat()).toEqual(
    po_approvalflag === 'R' ? ['Application is rejected , Reason :- No photo'] : [],
  );
});

it.each<[object, boolean]>([
  [{ msg: 'User Already Login..!!' }, true],
  [{ msg: 'User Already Login...!!!!' }, false],
  [{ Po_Error: 'User Already Login..!!' }, true],
  [{ cursor1: [{ RESPONSE_CODE: '14', RESPONSE_MESSAGE: 'User Already Login...!!!!' }] }, true],
  [new BankError('User Already Login...!!!!'), true],
  [new BankError('User Already Login..!!'), false],
])('%j offers to end the login on another device: %s', async (answer, offered) => {
  const question = vi.spyOn(dialogs, 'confirm').mockReturnValue(false);
  askBeforeLogin.mockImplementation(async () => {
    if (answer instanceof Error) throw answer;
    return requireNoError({ code: 1, msg: 'SUCCESS', ...answer });
  });
  expect(await type('112233')).toBe(offered ? 6 : 0);
  expect(question).toHaveBeenCalledTimes(offered ? 1 : 0);
  expect(said()).toEqual(offered ? '' : expect.stringContaining('User Already Login'));
});

it('takes another PIN after the bank has not ended the other login', async () => {
  vi.spyOn(dialogs, 'confirm').mockReturnValue(true);
  askBeforeLogin.mockRejectedValueOnce(new BankError('User Already Login...!!!!'));
  askBeforeLogin.mockRejectedValueOnce(new BankError('Core system down'));
  expect([await type('112233'), said()]).toEqual([0, 'Core system down']);
});

it.each([
  [{ CORPORATE_FLAG: 'I' }, 'Personal Login'],
  [{ CORPORATE_FLAG: 'C', INSTITUTION_NAME: 'Sahyadri', SUB_INSTI_NAME: 'Pune' }, 'Sahyadri Branch - Pune'],
])('outside the core-banking mode the header says whose login it is: %o', async (whose, header) => {
  Object.assign(TestBed.inject(ApiService), { CBS: 'N' });
  session.beforeLoginInfo = { ...asha, ...whose } as typeof session.beforeLoginInfo;
  const page = TestBed.createComponent(HomePage);
  await page.whenStable();
  const lines = [...page.nativeElement.querySelectorAll('header, header span')].map(({ textContent }) =>
    textContent.trim(),
  );
  expect(lines.slice(-2).join(' ')).toBe(header);
});

it('sends nothing while the terms are not accepted', async () => {
  expect(await type('112233', (page) => page.querySelector<HTMLElement>('input')!.click())).toBe(0);
  expect(askBeforeLogin).not.toHaveBeenCalled();
  expect(said()).toBe(' Please accept Terms & Conditions');
});

it.each([
  [{ INET_CORP_ID: 'KHAN', INET_USER_ID: 'ZOYA' }, [null, null, null]],
  [{ INET_CORP_ID: 'KHAN', INET_USER_ID: 'ZOYA', INET_CORPORATE_FLAG: 'C' }, ['KHAN', 'ZOYA', 'C']],
])('names the internet-banking user that was chosen: %o', async (chosen, sent) => {
  session.beforeLoginInfo = { ...asha, ...chosen };
  askBeforeLogin.mockResolvedValue({ code: 1, msg: 'SUCCESS' });
  await type('112233');
  const request = askBeforeLogin.mock.calls[0]![1];
  expect([request.Inet_Corp_Id, request.Inet_User_Id, request.Inet_Corporate_Flag]).toEqual(sent);
});
