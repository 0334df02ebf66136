import type { BranchRecord } from '#contract';
import { textOf } from '../../../core/format/texts';

export type Branch = Partial<BranchRecord>;

/** Where the phone was last seen, in degrees; empty before the first fix. */
export interface Position {
  lat?: number;
  long?: number;
}

/** A branch that can be put on a map. */
export interface Place {
  lat: number;
  lng: number;
  name: string;
  address: string;
}

/** Searches names, then addresses, IFSCs and codes: the first of them that holds the text anywhere decides. */
export function searchBranches(rows: readonly Branch[], typed: string): readonly Branch[] {
  if (!typed.trim()) return rows;
  for (const field of ['BRANCH_NAME', 'BRANCH_ADDRESS', 'IFSC_CODE'] as const) {
    const found = rows.filter((row) => textOf(row[field]).toLowerCase().includes(typed.toLowerCase()));
    if (found.length) return found;
  }
  return rows.filter((row) => textOf(row.BRANCH_CODE).includes(typed));
}

/** `Number` alone would put a branch without coordinates on the equator. */
const degreesOf = (value: unknown) => (textOf(value).trim() ? Number(value) : NaN);

export const placesOf = (rows: readonly Branch[]): Place[] =>
  rows
    .map((row) => ({
      lat: degreesOf(row.LATITUDE),
      lng: degreesOf(row.LONGITUDE),
      name: textOf(row.BRANCH_NAME),
      address: textOf(row.BRANCH_ADDRESS),
    }))
    .filter(({ lat, lng }) => Number.isFinite(lat) && Number.isFinite(lng));

const RADIANS = Math.PI / 180;
const haversine = (degrees: number) => Math.sin((degrees * RADIANS) / 2) ** 2;

/** The nearest on the ground; of two that are as near, or without a position, the first. */
export function nearest(places: readonly Place[], { lat, long }: Position = {}): Place | undefined {
  if (lat == null || long == null || !places.length) return places[0];
  const metresTo = (place: Place) => {
    const narrowing = Math.cos(lat * RADIANS) * Math.cos(place.lat * RADIANS);
    const half = Math.asin(Math.sqrt(haversine(place.lat - lat) + narrowing * haversine(place.lng - long)));
    return Math.round(2 * half * 6_371_000); // whole metres, or rounding errors would decide a tie
  };
  return places.reduce((best, place) => (metresTo(place) < metresTo(best) ? place : best));
}
