// Which buses run. All of it follows from route and day, so it is the same each time and in every bank.
import { addMinutes, format, isValid, parse } from 'date-fns';
import type { SentPointRow, TravelCityRow } from '#contract';
import { type Paise, rupees } from '../../core/money.ts';
import { Random } from '../../core/seed/random.ts';
import { cityWithId, destinationsOf } from './cities.ts';

export type Coach = 'seater' | 'sleeper' | 'both';

export interface Trip {
  id: string;
  source: TravelCityRow;
  destination: TravelCityRow;
  day: Date;
  operator: string;
  coach: Coach;
  ac: boolean;
  /** Minutes after midnight, and minutes on the road. */
  departure: number;
  minutes: number;
  /** Of a seat, before charges and tax. */
  baseFare: Paise;
  boarding: SentPointRow[];
  dropping: SentPointRow[];
  quirk?: Quirk | undefined;
}

type Quirk = 'full' | 'noPolicy' | 'noDuration' | 'notCancellable' | 'noPartialCancellation';

/** What runs from Pune to Mumbai each day. Other routes get a few of the first ones. */
const SERVICES: [operator: string, departure: string, coach: Coach, ac: boolean, quirk?: Quirk][] = [
  ['Nilvara Travels', '18:30', 'both', true],
  ['Orvika Night Coach', '00:15', 'sleeper', true],
  ['Amrutvel Lines', '06:00', 'seater', true],
  ['Bhimtara Motors', '07:45', 'seater', false],
  ['Chandrel Coaches', '12:00', 'seater', true],
  ['Gomatira Tours', '21:30', 'sleeper', false],
  ['Tamhira Roadlines', '19:15', 'seater', false, 'notCancellable'],
  ['Kesarvel Express', '22:00', 'sleeper', false, 'noPartialCancellation'],
  ['Durvanka Tours', '09:00', 'seater', true, 'full'],
  ['ekvara city link', '14:20', 'seater', false, 'noPolicy'],
  ['Falgora Bus', '16:40', 'seater', true, 'noDuration'],
  ['Hirvanti Travels', '04:30', 'seater', false],
  ['Indravel Cruiser', '05:15', 'both', true],
  ['Jaltara Connect', '08:20', 'seater', true],
  ['Lavanika Lines', '10:10', 'seater', false],
  ['Meghvara Coach', '11:05', 'both', false],
  ['Pavanjit Roadways', '13:30', 'seater', true],
  ['Rutuvan Travels', '15:00', 'seater', false],
  ['Sahyavel Express', '17:10', 'seater', true],
  ['Ujvalika Tours', '18:00', 'both', true],
  ['Vanashri Night Rider', '20:40', 'sleeper', true],
  ['Yashvel Motors', '22:45', 'sleeper', true],
  ['Zenvara Coaches', '23:30', 'sleeper', false],
  ['Nilvara Travels', '23:55', 'sleeper', true],
];

const STOPS = ['Station Road', 'Central Bus Stand', 'Market Yard', 'Ring Road', 'Old Toll Gate', 'University Circle'];
const LANDMARKS = ['Gate 2', 'Opposite the post office', 'Near the clock tower'];

export function tripsOf(source: TravelCityRow, destination: TravelCityRow, day: Date): Trip[] {
  const route = `${source.name}-${destination.name}`;
  if (route === 'Pune-Nagpur' || !destinationsOf(source).includes(destination)) return [];
  const isLone = source.name === 'Nashik';
  const count = route === 'Pune-Mumbai' ? SERVICES.length : isLone ? 1 : 6;
  const hours = 3 + Math.min(Math.abs(Number(source.stateId) - Number(destination.stateId)) * 4, 11);
  const random = new Random(Number(source.id + destination.id) + day.getDate());

  return SERVICES.slice(0, count).map(([operator, time, coach, ac, quirk], at) => {
    const departure = Number(time.slice(0, 2)) * 60 + Number(time.slice(3));
    const minutes = hours * 60 + random.between(2, 18) * 5;
    const stops = (city: TravelCityRow, first: number) =>
      (isLone ? [0] : [0, 1, 2]).map((nth) => stopOf(city, (at + nth) % STOPS.length, first + nth * 15));
    return {
      id: [source.id, destination.id, format(day, 'yyyyMMdd'), at].join('-'),
      source,
      destination,
      day,
      operator,
      coach: isLone ? 'seater' : coach,
      ac,
      departure,
      minutes,
      baseFare: rupees(hours * 90 + (ac ? 150 : 0) + random.between(0, 15) * 10),
      boarding: stops(source, departure),
      dropping: stops(destination, departure + minutes - (isLone ? 0 : 30)),
      quirk,
    };
  });
}

function stopOf(city: TravelCityRow, stop: number, time: number): SentPointRow {
  return {
    bpId: `${city.id}${stop}`,
    bpName: STOPS[stop]!,
    time: String(time),
    contactNumber: `98000${city.id}0${stop}`,
    address: `${12 + stop * 7}, ${STOPS[stop]}, ${city.name}`,
    location: STOPS[stop]!,
    landmark: LANDMARKS[stop % LANDMARKS.length]!,
  };
}

export function tripWithId(id: string): Trip | undefined {
  const [from = '', to = '', date = '', at] = id.split('-');
  const [source, destination, day] = [cityWithId(from), cityWithId(to), parse(date, 'yyyyMMdd', 0)];
  return source && destination && isValid(day) ? tripsOf(source, destination, day)[Number(at)] : undefined;
}

export const departureOf = (trip: Trip): Date => addMinutes(trip.day, trip.departure);
export const hasLeft = (trip: Trip, now: Date): boolean => departureOf(trip) <= now;
export const durationOf = ({ minutes }: Trip): string =>
  `${Math.floor(minutes / 60)}:${String(minutes % 60).padStart(2, '0')} hrs`;

const COACHES = { seater: 'Seater (2+2)', sleeper: 'Sleeper (2+1)', both: 'Seater / Sleeper (2+1)' };
export const busTypeOf = ({ ac, coach }: Trip): string => `${ac ? '' : 'Non '}A/C ${COACHES[coach]}`;

/** From and to how many hours before the departure (-1: without end), and the charge in per cent. */
export const POLICY = [
  [0, 12, 100],
  [12, 24, 50],
  [24, -1, 10],
] as const;
export const policyOf = (trip: Trip): string =>
  trip.quirk === 'noPolicy' ? '' : POLICY.map((entry) => `${entry.join(':')}:0;`).join('');
