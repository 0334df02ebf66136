import { computed, inject, signal } from '@angular/core';
import type { BookingField, PassengerField, TravelBookingRow, TravelListKey } from '#contract';
import { dateAsRead } from '../../../core/format/dates';
import { Stacks } from '../../../core/navigation/navigation';
import type { Page } from '../../../core/page';
import { CallingPage } from '../../../core/server/api.service';
import { messageOf } from '../../../core/server/bank-error';
import { listOf } from '../../../core/server/lists';
import { noneIfSaidSo, saysNoRecord } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { makeTimeIn12hrs } from '../../../core/travel/travel-times';
import { dialogs } from '../../../device/dialogs';
import { network } from '../../../device/network';
import { TravelService } from '../travel.service';

export type BookedPassenger = Pick<TravelBookingRow, PassengerField>;

/** One booking: the fields of its first row, with day and times as they are shown, and a passenger for each row. */
export interface TravelBookingGroup extends Pick<TravelBookingRow, BookingField> {
  passDetails: BookedPassenger[];
}

/** "05-03-2024  09:30:00 PM" */
export const WITH_TIME = 'dd-MM-yyyy  hh:mm:ss a';

/** Paid and ticketed. */
export const hasPnr = (booking: Pick<TravelBookingRow, 'PNR_NUMBER'>) => booking.PNR_NUMBER != null;

interface Kind {
  key: TravelListKey;
  /** The field by which a booking's rows are told; none for a list that is not grouped. */
  groupedBy?: 'TRAVEL_TRAN_PRE_ID' | 'PNR_NUMBER';
  /** Rows that it does not keep still count as read. */
  keeps?: (row: TravelBookingRow) => boolean;
}

/** The service sends this many rows at once, one for each seat. */
export const FULL_REPLY = 10;

/** One of the customer's lists at the travel service, read piece by piece. */
export class BookingList {
  readonly rows = signal<TravelBookingRow[]>([]);
  readonly groups = computed(() => configureListData(this.rows(), this.kind.groupedBy));
  /** Whether the last reply was full, so that more rows may follow. */
  readonly mayGoOn = signal(false);
  /** Whether the last reply has left the list empty, and nothing follows. */
  readonly showWatermark = signal(false);

  private readonly travel = inject(TravelService);
  private readonly stacks = inject(Stacks);
  /** Replaced at each new start, so that a reply can tell whether it is still wanted. */
  private reading = { recordset: 1, waiting: false };
  /** The last new row of a full reply: its booking may have more seats. */
  private cutAfter?: TravelBookingRow;

  constructor(
    private readonly page: CallingPage & Pick<Page, 'pageElement'>,
    private readonly kind: Kind,
  ) {}

  start(): Promise<number | undefined> {
    this.reading = { recordset: 1, waiting: false };
    this.rows.set([]);
    this.mayGoOn.set(false);
    return this.more();
  }

  /** Gives how many rows have come, or nothing when no reply was taken: he then reads why. */
  async more(): Promise<number | undefined> {
    const { reading } = this;
    try {
      return await this.readOn();
    } catch (error) {
      const counts = reading === this.reading && this.stacks.isActive(this.page.pageElement);
      if (counts && network.isOnline()) dialogs.alert(messageOf(error)); // offline he has been told already
      return undefined;
    }
  }

  /**
   * The booking with all its passengers, to be opened. Nothing when no reply was taken, or when the customer has
   * meanwhile moved on to another tab or page. A request that fails is thrown.
   */
  async whole(booking: TravelBookingGroup): Promise<TravelBookingGroup | undefined> {
    const at = this.groups().indexOf(booking);
    while (this.cutAfter && this.groups()[at]?.passDetails.includes(this.cutAfter))
      if ((await this.readOn(saysNoRecord)) === undefined) return undefined;
    return this.stacks.isActive(this.page.pageElement) ? this.groups()[at] : undefined;
  }

  /** `isEnd` tells the messages that count as an empty list. Any other message is shown. */
  private async readOn(isEnd: (message: unknown) => boolean = () => false): Promise<number | undefined> {
    const { reading } = this;
    if (reading.waiting) return undefined;
    reading.waiting = true;
    const reply = await this.travel
      .askList(this.kind.key, reading.recordset, this.page)
      .catch((error: unknown) => ({ code: 1, msg: 'Success', cursor1: noneIfSaidSo(error) }))
      .finally(() => (reading.waiting = false));
    if (reading !== this.reading) return undefined;
    if (reply.msg && reply.msg !== 'Success' && !isEnd(reply.msg))
      return void dialogs.alert(`${reply.code} ${textOf(reply.msg)}`);

    const sent = listOf(reply.cursor1);
    reading.recordset = sent.length + (reading.recordset === 1 ? 0 : reading.recordset);
    const added = sent.filter((row) => (this.kind.keeps?.(row) ?? true) && !this.isListed(row));
    this.rows.update((rows) => [...rows, ...added]);
    this.mayGoOn.set(sent.length >= FULL_REPLY);
    this.cutAfter = this.mayGoOn() ? added.at(-1) : undefined;
    this.showWatermark.set(!this.rows().length && !this.mayGoOn());
    return sent.length;
  }

  /** After a first reply of one row the counter is 1 again, and the service repeats that row. */
  private isListed(row: TravelBookingRow): boolean {
    const key = this.kind.groupedBy;
    return (
      !!key &&
      this.rows().some((other) => textOf(other[key]) === textOf(row[key]) && other.SEAT_NUMBER === row.SEAT_NUMBER)
    );
  }
}

/** A row with the key of the row before it joins every booking that has this key; any other row opens a booking. */
export function configureListData(rows: TravelBookingRow[], key: Kind['groupedBy']): TravelBookingGroup[] {
  const groups: TravelBookingGroup[] = [];
  const keyOf = (row: TravelBookingRow) => key && textOf(row[key]);
  rows.forEach((row, at) => {
    if (at === 0 || keyOf(row) !== keyOf(rows[at - 1])) groups.push(objectRecreate(row));
    else for (const group of groups) if (keyOf(group) === keyOf(row)) group.passDetails.push(row);
  });
  return groups;
}

const objectRecreate = (row: TravelBookingRow): TravelBookingGroup => ({
  ...row,
  DATE_OF_JOURNEY: dateAsRead(row.DATE_OF_JOURNEY, 'dd MMMM yyyy'),
  BOARDING_TIME: makeTimeIn12hrs(row.BOARDING_TIME),
  DROPPING_TIME: makeTimeIn12hrs(row.DROPPING_TIME),
  passDetails: [row],
});
