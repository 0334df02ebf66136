import { TestBed } from '@angular/core/testing';
import { Navigation } from '../../core/navigation/navigation';
import { BankError } from '../../core/server/bank-error';
import { showPage } from '../../core/testing/show-page';
import { ApprovalPage } from './approval.page';

const queueOf = (answer: object) =>
  showPage(ApprovalPage, { bank: { '/api/quandimore/Get_PendingApproval': answer as never } });

it('lists every request, however the bank writes its day and time', async () => {
  const { read } = await queueOf({
    cursor1: [
      { REMARK: 'NEFT', TRANSACTION_DATE: '2026-12-05T23:30:00.000-08:00', TRANSACTION_TIME: null },
      { REMARK: 'RTGS', TRANSACTION_DATE: '06-Dec-2026 10:30:00', TRANSACTION_TIME: '10:30' },
      { REMARK: 'IMPS' },
    ],
  });
  await vi.waitFor(() =>
    expect(read()).toMatch(/NEFT Date: 05\/Dec\/2026 .*RTGS Date: 06\/Dec\/2026 Time: 10:30 .*IMPS/),
  );
});

it('no longer lists a request whose approval has ended unknown, even when the new list is lost', async () => {
  const lists = [{ cursor1: [{ REMARK: 'NEFT' }] as never[] }, new BankError('Lost.', false)];
  const { session, read, tap, settled } = await showPage(ApprovalPage, {
    bank: { '/api/quandimore/Get_PendingApproval': () => lists.shift()! },
  });
  await settled();
  await tap('Process').then(settled);
  expect(read()).toContain('NEFT'); // he has only looked at it

  vi.spyOn(TestBed.inject(Navigation), 'openModal').mockImplementation(async () => void session.noteDebit());
  await tap('Process').then(settled);
  expect(read()).not.toContain('NEFT');
});

it('does not say that nothing waits when the bank refuses to tell', async () => {
  const { element, alerts } = await queueOf({ msg: 'Core system down', cursor1: [] });
  expect([element.querySelector('empty-state'), alerts]).toEqual([null, ['Core system down']]);
});

it.each([{ cursor1: null }, { msg: 'No pending transactions', cursor1: [] }, new BankError('No Record Found')])(
  'shows that nothing waits, as told by %j',
  async (answer) => {
    const { element, alerts } = await queueOf(answer);
    await vi.waitFor(() => expect(element.querySelector('empty-state')).not.toBeNull());
    expect(alerts).toEqual(['No pending records found.']);
  },
);
