import type { DeviceCheckReply, DeviceClientRow } from '#contract';
import type { BeforeLoginInfoRecord } from '../../core/session/user-login-data.service';

/** The welcome slides, which lead to registration. */
interface Registration {
  to: 'register';
  record: BeforeLoginInfoRecord;
  CORPORATE_FLAG?: 'I' | 'C';
}

/** Where the device check leads. */
export type Route =
  | Registration
  /** The PIN login of the bank's own client. */
  | { to: 'login'; row: DeviceClientRow }
  /** A single client without the bank's mark: activation, or login after a look at the version. */
  | { to: 'client'; row: DeviceClientRow }
  | { to: 'close'; message: string }
  | { to: 'wait'; message?: string };

const CONTACT = 'Something went wrong , Please contact your Bank.';

export function routeOf(reply: DeviceCheckReply, knownInstall: boolean, bankCode: string): Route {
  const rows = reply.cursor1 ?? [];
  const whole: Registration = { to: 'register', record: { ...reply } };
  // Its own text is "SUCCESS", which nobody must read who is turned away.
  if (reply.Po_Success === 'Q') return { to: 'close', message: CONTACT };
  if (reply.Po_Success === 'N' || !knownInstall)
    return rows.length ? { to: 'register', record: { ...rows[0], token: reply.token } } : whole;
  if (!rows.length) return whole;
  if (reply.Po_Success === 'Y') return routeOfBankRows(rows, whole, bankCode);
  return rows.length === 1 && ['I', 'C'].includes(rows[0].CORPORATE_FLAG)
    ? { to: 'client', row: rows[0] }
    : { to: 'wait' };
}

function routeOfBankRows(rows: DeviceClientRow[], whole: Registration, bankCode: string): Route {
  const named = (mark: string) => rows.filter((row) => String(row.BANK_SHORT_NAME ?? null).includes(mark));
  const [row, ...more] = named(bankCode);
  if (more.length) return { to: 'close', message: CONTACT };
  if (row?.CLIENT_MST_ID) return { to: 'login', row };
  const other = row ?? named('MASTER')[0];
  return other
    ? { ...whole, CORPORATE_FLAG: other.CORPORATE_FLAG }
    : { to: 'wait', message: 'Something went wrong , Please contact your bank..' };
}
