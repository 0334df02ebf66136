/*
 * Plays the sale of bus tickets from the phone's side: holding seats, paying, booking and
 * cancelling. The traveller helper logs in and offers hold, whose result carries a book function
 * for the seats just held, so a test can let time pass or send a wrong payment between the two.
 * Tests in which two phones compete give both the same bank name, and the clock is moved by hand
 * to let holds lapse and buses leave.
 */
import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import { test } from 'node:test';
import { addDays, addMinutes, format, startOfDay } from 'date-fns';
import type { SentSeatRecord, TravelMethod, TravelMethods } from '#contract';
import { readAmount } from '../../core/money.ts';
import { logIn, rowsOf } from '../../server/testing.ts';

const TRAVEL = '/api/redBus/getRedBusData';
/** Pune to Mumbai, by its place among the day's buses. */
const tripId = (nth = 0) => `101-102-${format(addDays(new Date(), 3), 'yyyyMMdd')}-${nth}`;

function traveller(whose = 'asha', bankName?: string) {
  const phone = logIn(whose, bankName);
  const { bank, user } = phone;
  // Payments are drawn from the customer's first account, and refunds are expected on it.
  const account = bank.ledger.accountsOf(user.customer)[0]!;
  const ask = <M extends TravelMethod>(Method_Name: M, fields: object) =>
    phone.askBeforeLogin(TRAVEL, { Method_Name, ...fields }) as Promise<TravelMethods[M]['reply']>;

  async function hold(names: string[], change: object = {}, nth = 0) {
    // The seats are read from the bank first, because blockTicket compares the fare sent with the
    // seat's own.
    const all = (await ask('GetTripdetails', { TripId: tripId(nth) })).seats as SentSeatRecord[];
    const seats = names.map((name) => all.find((seat) => seat.name === name)!);
    // Each of these lists is filled with the seat names: for seats 1 and 2 it is '1~2'. The
    // content does not matter to the tests, but the number of entries must match the seats.
    const same = Object.fromEntries(
      ['name', 'age', 'gender', 'title', 'primary', 'LadiesSeat', 'baseFare'].map((list) => [list, names.join('~')]),
    );
    // The change is spread last, so a test can replace any field, such as fare or name, with a
    // wrong one.
    const reply = await ask('blockTicket', {
      ...{ TripId: tripId(nth), boardingPointId: `101${nth % 6}`, destinationPointId: `102${nth % 6}`, ...same },
      ...{ seatName: names.join('~'), fare: seats.map(({ fare }) => fare).join('~') },
      ...{ mobile: '9800000101', email: 'a@b.in', idType: 'PAN', idNumber: 'X', ...change },
    });
    const amount = seats.reduce((sum, { fare }) => sum + readAmount(fare)!, 0);
    const book = (paid = amount) => {
      // The reference follows from the sum paid, so a second book() finds the first debit and
      // repeats the request without paying again, while book(100) makes a separate payment of 100
      // paise.
      const reference = `R${paid}`;
      if (!bank.forwarded.find(user, reference))
        bank.forwarded.open(user, { from: account, amount: paid, narration: '', reference });
      // The total named is the true one even if less was paid, so it is the payment that fails the
      // check.
      return ask('bookticket', {
        BlockKey: reply.TranPreId?.split('|')[0],
        TransRefId: reference,
        TotalAmount: amount / 100,
      });
    };
    return { ...reply, amount, book };
  }
  return { ...phone, account, ask, hold };
}

test('a seat is held for one phone at a time, until the hold lapses', async () => {
  const bankName = randomUUID();
  const [asha, shop] = [traveller('asha', bankName), traveller('shop', bankName)];
  const first = await asha.hold(['1']);
  // One seat that is taken refuses the whole request, although seat 2 is free.
  assert.equal((await shop.hold(['2', '1'])).response, 'Error: Seat is no longer available.');
  // Five minutes are exactly the hold time, which is enough for the hold to lapse.
  asha.bank.moveClock(5);
  assert.equal((await shop.hold(['2', '1'])).status, '00');
  assert.equal((await first.book()).response, 'Error: The seats are no longer held.');
});

test('a bus that has left is neither offered nor sold', async () => {
  const { ask, hold, bank } = traveller();
  const nth = 11; // at 4:30 AM
  const day = addDays(startOfDay(new Date()), 3);
  const isOffered = async () => {
    const route = { sourceId: '101', DestinationId: '102', DateOfJourny: format(day, 'yyyy-M-d') };
    const { availableTrips } = await ask('GetAvailableTrips', route);
    return rowsOf(availableTrips).some(({ id }) => id === tripId(nth));
  };
  // Sets the clock to 4:28 AM on the day of travel, two minutes before departure; the difference
  // in milliseconds is turned into minutes.
  bank.moveClock((+addMinutes(day, 4 * 60 + 28) - +bank.now()) / 60_000);
  assert.ok(await isOffered());
  const held = await hold(['1'], {}, nth);
  // It is now 4:31. The hold would last until 4:33, so the booking fails because the bus has left
  // and not because the hold ran out.
  bank.moveClock(3);
  assert.ok(!(await isOffered()));
  assert.match((await held.book()).response!, /no longer held/);
  assert.match((await hold(['2'], {}, nth)).response!, /has left/);
});

test('a hold is refused for a wrong fare, and for lists that do not match the seats', async () => {
  const { hold } = traveller();
  assert.match((await hold(['1'], { fare: '1' })).response!, /invalid seat fare/);
  // Two names for one seat.
  assert.match((await hold(['1'], { name: 'A~B' })).response!, /do not match/);
});

test('a ticket needs a payment of its amount, and a repetition after a lost answer gets the same ticket', async () => {
  const { hold, bank } = traveller();
  // This mobile number makes the first answer to the booking get lost, so that the repetition can
  // be tested.
  const held = await hold(['1', '2'], { mobile: '9800000193' });
  assert.match((await held.book(100)).response!, /no payment/);
  // The reply has code 0 but stands for the lost answer, so no ticket is looked for yet.
  assert.equal((await held.book()).code, 0);
  const ticket = await held.book();
  assert.equal(ticket.status, 'BOOKED');
  assert.deepEqual(await held.book(), ticket);
  // Only the unused payment of 100 paise is left in transit. The full amount has moved on, and it
  // was paid just once despite three requests.
  assert.equal(bank.ledger.own.transit.balance, 100);
});

test('a UPI payment that only the phone speaks of buys no ticket', async () => {
  const { hold, ask, askWith, phone, client, bank } = traveller();
  const { amount, TranPreId } = await hold(['1']);
  const send = askWith(`almQD${phone.session!.token}`);
  const sum = { Consumer_Number: '9811100077', Bill_Amount: amount / 100 };
  const { po_Upi_Pay_Gate_Req_Id: id } = await send('/api/quandimore/tranUpireq', sum);
  const report = { Upi_Pay_Gate_Req_Id: id, Response_Status: '00', Response_Status_Desc: 'success' };
  await send('/api/quandimore/tranUpiResponse', report);
  // The money the phone reported does lie in transit, yet the bookings below must still find no
  // payment.
  assert.equal(bank.ledger.own.transit.balance, amount);

  const order = { BlockKey: TranPreId!.split('|')[0], TotalAmount: amount / 100 };
  // The reference is tried in two spellings, with and without a leading S, and neither may buy the
  // seats.
  for (const TransRefId of [`UPI${client.id}-${id}`, `SUPI${client.id}-${id}`])
    assert.match((await ask('bookticket', { ...order, TransRefId })).response!, /no payment/);
});

test('a seat is cancelled once, by its owner, and its refund arrives', async () => {
  const bankName = randomUUID();
  const { hold, ask, account } = traveller('asha', bankName);
  const held = await hold(['1', '2']);
  const { tin } = await held.book();
  // The balance is taken after the booking was paid, so the difference below is the refund alone.
  const [before, request] = [account.balance, { tin, seatsToCancel: '2' }];
  // Another login at the same bank is told that there is no such ticket.
  assert.match((await traveller('shop', bankName).ask('cancelticket', request)).response!, /no such ticket/);
  const { refundAmount } = await ask('cancelticket', request);
  assert.match((await ask('cancelticket', request)).response!, /cancelled already/);
  assert.equal(account.balance - before, readAmount(refundAmount));
  // One of two seats at equal fares is half the amount, and a tenth of that fare is kept. Of
  // 100,000 paise for both, 50,000 - 5,000 = 45,000 come back.
  assert.equal(account.balance - before, held.amount / 2 - Math.round(held.amount / 20));
  // The cancelled seat can be held again at once.
  assert.equal((await hold(['2'])).status, '00');
});

test('one operator cancels nothing, another only whole tickets', async () => {
  const { hold, ask } = traveller();
  // The place among the day's buses picks the operator, and with it the cancellation rule.
  for (const [nth, seats, refusal] of [
    [6, ['1', '2'], /can not be cancelled/],
    [7, ['L1', 'L2'], /whole tickets/],
  ] as const) {
    const { tin } = await (await hold([...seats], {}, nth)).book();
    assert.match((await ask('cancelticket', { tin, seatsToCancel: seats[0] })).response!, refusal);
  }
});

test('the lists come ten rows at a time, and only the cities without a token', async () => {
  const { askBeforeLogin, askFirst } = logIn('asha');
  const count = async (Keyword: string) =>
    (await askBeforeLogin('/apiMB/redBus/getRedBusHelp', { Keyword })).cursor1.length;
  // The counts follow from Asha's seeded bookings: twelve past trips make a page of ten and a rest
  // of two, the coming trip has three passengers, and one seat was cancelled.
  assert.deepEqual(
    await Promise.all(['BookInfoPre|1', 'BookInfoPre|10', 'BookInfo|1', 'CancelTicket|1'].map(count)),
    [10, 2, 3, 1],
  );
  assert.equal((await askFirst('/apiMB/redBus/getRedBusHelp', { Keyword: 'BookInfo|1' })).msg, 'SE');
  assert.equal((await askFirst(TRAVEL, { Method_Name: 'GetTripdetails', TripId: tripId() })).msg, 'SE');
});
