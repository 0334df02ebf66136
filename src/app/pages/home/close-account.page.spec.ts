import { BankError } from '../../core/server/bank-error';
import { REFUSING, showPage } from '../../core/testing/show-page';
import { application } from '../../device/application';
import { dialogs } from '../../device/dialogs';
import { CloseAccountPage } from './close-account.page';

const BALANCE = '/api/quandimore/GetBal';
const CLOSE = '/api/quandimore/ClientClose';
const REFUSAL = 'You have Balance in  your account, Account Can not close';

describe('closing the account', () => {
  const end = vi.spyOn(application, 'close').mockReturnValue();
  const confirm = vi.spyOn(dialogs, 'confirm').mockReturnValue(false);
  beforeEach(() => vi.clearAllMocks());

  it.each([
    [null, '₹0.00', true],
    [0.004, '₹0.00', true],
    [-1e-13, '₹0.00', true],
    [0.01, '₹0.01', false],
    ['1,250.5', '₹1,250.50', false],
  ])('with a balance of %s shows "%s" and goes on: %s', async (result, shown, goesOn) => {
    const bank = { [BALANCE]: { result } };
    const { element, alerts, tap, asked } = await showPage(CloseAccountPage, { bank });
    expect(element.querySelector('.hero')!.textContent).toBe(shown);
    await tap('Close Account');
    expect(confirm).toHaveBeenCalledTimes(goesOn ? 1 : 0);
    expect(alerts.includes(REFUSAL)).toBe(!goesOn);
    expect(asked).toHaveLength(1); // "Cancel" sends nothing
  });

  const lost = new BankError('No answer.', false);

  it.each([
    ['then comes', [lost, { result: 0 }], ['No answer.'], true],
    ['is lost again', [lost, lost], ['No answer.', 'No answer.'], false],
    ['is no amount', [{ result: '0 of 3' }, { result: '' }], [REFUSAL], false],
  ])('asks again for a balance that is not known, which %s', async (_, answers, said, goesOn) => {
    const { alerts, tap } = await showPage(CloseAccountPage, { bank: { [BALANCE]: () => answers.shift()! } });
    await tap('Close Account');
    expect([alerts, confirm.mock.calls.length]).toEqual([said, goesOn ? 1 : 0]);
  });

  it.each([
    ['a cancelled OTP', { close: 'F' as const }, {}, 0, [], false],
    ['a refusal', {}, { Po_Error: 'Not today' }, 1, ['Not today'], false],
    ['a refusal in the first row', {}, REFUSING, 1, ['Core system down'], false],
    ['an answer that got lost', {}, new BankError('No answer.', false), 1, ['No answer. Your account may have been closed. Please open the application again to see.'], false], // prettier-ignore
    [
      'a right OTP',
      {},
      { msg: 'Client closed on 27/Dec/2026' },
      1,
      ['Your Account is Closed,You are not authorize to use it again'],
      true,
    ],
  ])('ends after %s', async (_, result, reply, requests, said, ended) => {
    const { page, asked, alerts } = await showPage(CloseAccountPage, {
      bank: { [BALANCE]: { result: null }, [CLOSE]: reply as object },
    });
    await page.Callback_Clear(result as never).catch((error: Error) => alerts.push(error.message));
    expect(asked.filter(([path]) => path === CLOSE)).toHaveLength(requests);
    expect(alerts).toEqual(said);
    expect(end).toHaveBeenCalledTimes(ended ? 1 : 0);
  });
});
