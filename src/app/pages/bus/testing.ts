// What the tests of the bus pages share.
import { DestroyRef, Provider, Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { SentTripRecord, TravelMethod, TravelMethodRequest } from '#contract';
import { ApiService } from '../../core/server/api.service';
import { showPage } from '../../core/testing/show-page';
import { dialogs } from '../../device/dialogs';
import { HomeObjProvider } from './home-obj.provider';
import { TripSeatRecord } from './records';
import { completeTrip } from './search/trips';

export const tripWith = (own: Partial<SentTripRecord> = {}) =>
  completeTrip({ id: 'T1', departureTime: '1290', arrivalTime: '1500', availableSeats: '9', ...own }, 'Pune', 'Mumbai');

export const seatWith = (name: string, own: Partial<TripSeatRecord> = {}): TripSeatRecord => ({
  ...{ name, column: '0', row: '0', zIndex: '0', length: '1', width: '1', available: 'true', ladiesSeat: 'false' },
  ...{ fare: '500', baseFare: '500', markupFareAbsolute: '0', markupFarePercentage: '0' },
  ...{
    operatorServiceChargeAbsolute: '0',
    operatorServiceChargePercent: '0',
    serviceTaxAbsolute: '0',
    serviceTaxPercentage: '0',
  },
  ...{ status: 'not_booked', fareFilter: true, rowUnused: '1', colUnused: '1' },
  ...own,
});

type Circumstances = NonNullable<Parameters<typeof showPage>[1]>;

/** `showPage` with a travel service that answers by method, a list of answers in turn, and with the plain alerts. */
export async function showBusPage<P>(
  page: Type<P>,
  answers: { [M in TravelMethod]?: object | object[] },
  { state = new HomeObjProvider(), ...more }: Circumstances & { state?: HomeObjProvider } = {},
) {
  const plainAlerts: string[] = [];
  const { alert } = dialogs;
  dialogs.alert = (text) => void plainAlerts.push(text);
  const { concatUrl, concatHelp, concatTravelPaymentUrl } = ApiService.prototype;
  const api = { concatUrl, concatHelp, concatTravelPaymentUrl };
  const sent: (TravelMethodRequest & Record<string, unknown>)[] = [];
  const travel = (request: TravelMethodRequest) => {
    sent.push({ ...request });
    const answer = answers[request.Method_Name];
    return (Array.isArray(answer) ? answer.shift() : answer) ?? {};
  };
  const providers: Provider[] = [{ provide: HomeObjProvider, useValue: state }, ...(more.providers ?? [])];
  const shown = await showPage(page, {
    ...more,
    api,
    providers,
    bank: { '/api/redBus/getRedBusData': travel, ...more.bank },
  });
  TestBed.inject(DestroyRef).onDestroy(() => (dialogs.alert = alert));
  await shown.settled();
  const tap = (words: string) => shown.tap(words).then(shown.settled);
  return { ...shown, tap, sent, plainAlerts, state };
}
