import type { DoreRegistrationRow } from '#contract';
import { listOf } from '../../../core/server/lists';
import { reasonAmong } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { askDore, SponsorRefusal } from '../sponsor/dore-methods';
import { Ask, BillScope } from '../shared/requests';
import { methodRequest } from './requests';

/** Waits so many milliseconds. */
export type Pause = (milliseconds: number) => Promise<void>;

const REGISTERED = '2';
const PENDING = ['507', '602'];
const ENQUIRIES = 7;
const STATUS_TEXTS: Record<string, string | undefined> = {
  502: 'Rejected',
  503: 'De Registered',
  504: 'Expired',
  507: 'RegAckRcvd',
  511: 'Registration NACK Retry',
  602: 'Biller Confirmation Pending',
  717: 'EPH Rejected',
};

/** Asks until the biller has taken the consumer: after a second, then every five. Any other end is thrown. */
export async function BillerRegEnquiry(
  ask: Ask,
  wait: Pause,
  scope: BillScope,
  uniquenumber: number,
): Promise<DoreRegistrationRow> {
  for (let attempt = 1; ; attempt++) {
    await wait(attempt === 1 ? 1000 : 5000);
    const { data, Bbps_Req_Det_Id } = await askDore(
      ask,
      methodRequest(scope, 'billerregenquiry', { VARCHAR_1: uniquenumber }),
    );
    const row = listOf(data).at(0);
    const status = textOf(row?.status);
    if (row && status === REGISTERED) return row;
    if (PENDING.includes(status) && attempt < ENQUIRIES) continue;
    const text = status === '4' ? `Cancelled.. \n ${textOf(row?.rsrvdStr3)}` : STATUS_TEXTS[Number(status)];
    throw new SponsorRefusal(reasonAmong(text), Bbps_Req_Det_Id);
  }
}
