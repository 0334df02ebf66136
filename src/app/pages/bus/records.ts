// What the travel service has sent, with what the bus pages add to it.
import type { Listed, SentPointRow, SentSeatRecord, SentTripRecord } from '#contract';

export interface BusOperatorRow {
  name: string;
  isChecked: boolean;
}

/** Its `time` reads "9:30 PM". */
export interface BpDpPointRow extends SentPointRow {
  /** Ticked in the filter. */
  isChecked: boolean;
  operatorName?: string;
  /** Chosen for the journey. */
  isSelected?: boolean;
  isBP?: boolean;
  isDP?: boolean;
  displayTimeBP?: string;
  displayTimeDP?: string;
}

/** Its `departureTime` and `arrivalTime` read "9:30 PM". */
export interface AvailableTripRecord extends SentTripRecord {
  boardingTimes?: Listed<BpDpPointRow>;
  droppingTimes?: Listed<BpDpPointRow>;
  d24HrTime: string;
  /** "05.30" for five and a half hours. */
  durationValue?: string;
  fareValue?: string;
  departureCityDisplay: string;
  arrivalCityDisplay: string;
  travelsDisplayname?: string;
}

export interface TripSeatRecord extends SentSeatRecord {
  /** "booked" while the customer has it chosen. Whether it can be had says `available`. */
  status: string;
  /** False outside the chosen fare: the seat looks taken. */
  fareFilter: boolean;
  /** How many lines and places it covers on the map. */
  rowUnused: string;
  colUnused: string;
}

/** A seat with who sits on it. */
export interface SeatedPassenger {
  name: string;
  passengerName?: string;
  passengerAge?: string;
  passengerGender?: string;
}
