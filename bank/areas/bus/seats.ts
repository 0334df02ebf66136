import { type Paise, rupees } from '../../core/money.ts';
import { Random } from '../../core/seed/random.ts';
import type { Coach, Trip } from './timetable.ts';

export interface Seat {
  name: string;
  column: number;
  row: number;
  upper: boolean;
  length: number;
  width: number;
  ladies: boolean;
  /** Sold by the operator's other agents. */
  soldElsewhere: boolean;
  baseFare: Paise;
  serviceCharge: Paise;
  tax: Paise;
}

/** A deck from the front, left to right: s a seat, B a berth over two lines, H one across; lower-case w and W for women. */
const BERTHS = ['B.BB', '....', 'W.WW', '....', 'B.BB', '....', 'B.BB', '....'];
const DECKS: Record<Coach, [lower: string[], upper: string[]]> = {
  seater: [['ss.ss', 'ww.ss', 'ss.ss', 'ss.ss', 'ss.ss', 'ss.ss', 'ss.ss', 'ss.ss', 'sssss'], []],
  sleeper: [BERTHS, BERTHS],
  both: [
    ['B.ss', '..ww', 'W.ss', '..ss', 'B.ss', '..ss', 'B.ss', '..ss'],
    [...BERTHS.slice(0, 6), '.H.H'],
  ],
};

export function seatsOf(trip: Trip): Seat[] {
  const random = new Random(Number(trip.id.replaceAll('-', '').slice(-9)));
  const counts = { '': 0, L: 0, U: 0 };
  return DECKS[trip.coach].flatMap((lines, deck) =>
    lines.flatMap((line, column) =>
      [...line].flatMap((sign, place): Seat[] => {
        if (sign === '.') return [];
        const isBerth = 'BWH'.includes(sign);
        const series = !isBerth ? '' : deck ? 'U' : 'L';
        const baseFare = trip.baseFare + (isBerth ? rupees(200) : 0);
        const number = ++counts[series];
        return [
          {
            name: series + number,
            column,
            row: line.length - 1 - place,
            upper: deck === 1,
            length: isBerth && sign !== 'H' ? 2 : 1,
            width: sign === 'H' ? 2 : 1,
            ladies: 'wW'.includes(sign),
            // The first three of each series are left for whoever tries the application.
            soldElsewhere: trip.quirk === 'full' || (random.next() < 0.35 && number > 3),
            baseFare,
            serviceCharge: rupees(10.5),
            tax: trip.ac ? baseFare / 20 : 0,
          },
        ];
      }),
    ),
  );
}

export const fareOf = (seat: Seat): Paise => seat.baseFare + seat.serviceCharge + seat.tax;
