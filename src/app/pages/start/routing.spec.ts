import type { DeviceCheckReply, DeviceClientRow } from '#contract';
import { routeOf } from './routing';

const row = (change: Partial<DeviceClientRow>) =>
  ({ BANK_SHORT_NAME: 'X-SOLVANE-1', CLIENT_MST_ID: 7, CORPORATE_FLAG: 'I', ...change }) as DeviceClientRow;
const reply = (Po_Success: string, ...cursor1: DeviceClientRow[]) =>
  ({ code: 1, msg: 'SUCCESS', token: 't', Po_Success, cursor1 }) as DeviceCheckReply;

const own = row({});
const master = row({ BANK_SHORT_NAME: 'MASTER', CORPORATE_FLAG: 'C' });
const other = row({ BANK_SHORT_NAME: undefined });

describe('the device check leads', () => {
  it.each<[string, DeviceCheckReply, string, object]>([
    ['a known client to the login', reply('Y', own), 'EX', { to: 'login', row: own }],
    ['a new install to registration, whatever the bank knows', reply('Y', own), 'NW', { to: 'register' }],
    ['an unknown device to registration, on a known install too', reply('N', own), 'EX', { to: 'register' }],
    ['an answer without rows to registration', reply('Y'), 'EX', { to: 'register' }],
    ['two clients of this bank out of the application', reply('Y', own, own), 'EX', { to: 'close' }],
    [
      'a blocked device out of the application',
      reply('Q', own),
      'EX',
      { to: 'close', message: 'Something went wrong , Please contact your Bank.' },
    ],
    ['a master client to registration', reply('Y', other, master), 'EX', { to: 'register', CORPORATE_FLAG: 'C' }],
    ['a client without id to registration', reply('Y', row({ CLIENT_MST_ID: null })), 'EX', { to: 'register' }],
    ['rows without a bank nowhere', reply('Y', other), 'EX', { to: 'wait' }],
    ['a single client of another kind on', reply('A', other), 'EX', { to: 'client', row: other }],
    ['several of another kind nowhere', reply('A', other, other), 'EX', { to: 'wait' }],
  ])('%s', (_, answer, appFlag, route) => {
    expect(routeOf(answer, appFlag === 'EX', 'SOLVANE')).toMatchObject(route);
  });

  it('keeps the token of the reply with the row', () => {
    expect(routeOf(reply('N', own), true, 'SOLVANE')).toMatchObject({ record: { CLIENT_MST_ID: 7, token: 't' } });
  });
});
