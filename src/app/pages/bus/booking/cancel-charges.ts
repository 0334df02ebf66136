import type { CancellationDataReply } from '#contract';
import { listOf } from '../../../core/server/lists';
import { textOf } from '../../../core/format/texts';

/** What cancelling a seat costs, and its fare; either may be empty. */
export interface CancelChargeRow {
  name: string;
  charges: string;
  fares: string;
}

/** A row for each charge and each fare of the same seat. Where no fares were sent at all, one for each charge. */
export function configureMergeCancelChargFare(reply: CancellationDataReply): CancelChargeRow[] {
  const fares = listOf(reply.fares?.entry);
  return listOf(reply.cancellationCharges?.entry).flatMap(({ key, value }) => {
    const row = { name: textOf(key), charges: textOf(value), fares: '' };
    if (!fares.length) return [row];
    return fares.filter((fare) => textOf(fare.key) === row.name).map((fare) => ({ ...row, fares: textOf(fare.value) }));
  });
}
