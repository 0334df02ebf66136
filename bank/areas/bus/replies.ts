import type { TravelMethod, TravelMethodRequest, TravelMethods } from '#contract';
import type { Context } from '../../core/context.ts';
import type { Received } from '../../core/operations.ts';

export type TravelHandlers<M extends TravelMethod> = {
  [Name in M]: (request: Received<TravelMethodRequest<Name>>, context: Context) => TravelMethods[Name]['reply'];
};

export const done = { code: 1, msg: 'Success' };

/** The day of a booking is written month first. */
export const BOOKING_DAY = 'MM-dd-yyyy';
