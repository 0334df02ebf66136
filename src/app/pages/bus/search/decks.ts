import { textOf } from '../../../core/format/texts';
import type { TravelObj } from '../../../core/travel/travel-obj';
import { TripSeatRecord } from '../records';

/** A seat, a gap, or a place that a berth beside or before it covers. */
export type Cell = TripSeatRecord | 'empty' | 'covered';

export interface Deck {
  /** From the front, each line from left to right. */
  lines: Cell[][];
  /** Its seats, taken or not, drawn or not. */
  count: number;
}

type Shape = 'seat' | 'berth' | 'across';

function shapeOf({ length, width }: TripSeatRecord): Shape {
  const size = `${length}x${width}`;
  return size === '2x1' ? 'berth' : size === '1x2' ? 'across' : 'seat';
}

/** The two decks, where they have seats. The upper one is as large as the lower one, if there is a lower one. */
export function seperateLowerUpperArray(seats: TripSeatRecord[], measure: TravelObj): { lower?: Deck; upper?: Deck } {
  const isUpper = ({ zIndex }: TripSeatRecord) => parseInt(zIndex, 10) === 1;
  const [lower, upper] = [seats.filter((seat) => !isUpper(seat)), seats.filter(isUpper)];
  const measured = lower.length ? lower : upper;
  const columnBound = measure.findLargestColumnValueMax(measured, measure.findLargestColumnValueMin(measured));
  const rowBound = measure.findRowValueMax(measured, 0); // places are drawn from 0, wherever the seats begin
  const deck = (own: TripSeatRecord[]) =>
    own.length ? { lines: gridOf(own, columnBound, rowBound), count: own.length } : undefined;
  return { lower: deck(lower), upper: deck(upper) };
}

function gridOf(seats: TripSeatRecord[], columnBound: number, rowBound: number): Cell[][] {
  const lines = Array.from({ length: columnBound + 1 }, () => Array.from({ length: rowBound }, (): Cell => 'empty'));
  for (const seat of seats) {
    const line = lines[parseInt(seat.column, 10)];
    const row = parseInt(seat.row, 10);
    if (line && row >= 0) line[row] = seat;
  }
  return lines.map((line, at) => {
    for (let row = 0; row < line.length; row++) {
      const seat = (line[row] ??= 'empty');
      if (typeof seat === 'string') continue;
      const shape = shapeOf(seat);
      seat.rowUnused = shape === 'berth' ? '2' : '1';
      seat.colUnused = shape === 'across' ? '2' : '1';
      if (shape === 'berth' && lines[at + 1]) lines[at + 1][row] = 'covered';
      if (shape === 'across' && line[row + 1] === 'empty') line[row + 1] = 'covered';
    }
    return line.reverse();
  });
}

/** How a seat is drawn in each state, by its shape, and what a screen reader says of the state. */
const LOOKS = {
  free: {
    seat: 'available_seat',
    berth: 'available_berth_seat',
    across: 'hor_available_berth_seat',
    spoken: 'available',
  },
  women: {
    seat: 'women_reserved_seat',
    berth: 'women_reserved_berth',
    across: 'hor_women_reserved_berth',
    spoken: 'reserved for women',
  },
  chosen: { seat: 'seat_selected', berth: 'berth_selected', across: 'hor_berth_selected', spoken: 'selected' },
  taken: { seat: 'booked_seat', berth: 'booked_berth', across: 'hor_booked_berth', spoken: 'booked' },
  takenByWoman: {
    seat: 'seat_booked_Women',
    berth: 'berth_booked_Women',
    across: 'hor_berth_booked_Women',
    spoken: 'booked by a woman',
  },
};

const pictureOf = (state: keyof typeof LOOKS, shape: Shape) => `assets/travel-app/icon/${LOOKS[state][shape]}.svg`;
export const CHOSEN_PICTURES = (['seat', 'berth', 'across'] as const).map((shape) => pictureOf('chosen', shape));

export const canBeHad = (seat: TripSeatRecord) => seat.fareFilter && textOf(seat.available) === 'true' && !!seat.name;

export function lookOf(seat: TripSeatRecord, chosen: boolean) {
  const shape = shapeOf(seat);
  const ladies = seat.ladiesSeat === 'true';
  const taken = ladies && seat.fareFilter ? 'takenByWoman' : 'taken';
  const state = !canBeHad(seat) ? taken : chosen ? 'chosen' : ladies ? 'women' : 'free';
  return {
    shape,
    picture: pictureOf(state, shape),
    dark: state === 'free' || (state === 'women' && shape !== 'across'),
    spoken: `${shape === 'seat' ? 'Seat' : 'Berth'} ${seat.name}, ${LOOKS[state].spoken}`,
  };
}
