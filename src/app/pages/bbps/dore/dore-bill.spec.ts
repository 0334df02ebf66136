import { afterEach, describe, expect, it, vi } from 'vitest';
import { CONTACT, MAYBE_PAID, sentences } from '../../../core/server/bank-error';
import { REVERSED } from '../shared/bill-entry';
import { Answers, billBank, DEBITED, LOST, row, scope, tracedFields } from '../shared/testing';
import { readBill } from './fetched-bill';
import { DoreBill } from './dore-bill';

const yes = (data: unknown, Bbps_Req_Det_Id = 1) => ({ message: 'Success', data, Bbps_Req_Det_Id });
const no = (Bbps_Req_Det_Id: number) => ({ message: 'No.', Bbps_Req_Det_Id });
const status = (status: unknown) => yes([{ status, billerCode: 'B1', billerName: 'Gram Urja' }], 6);
const FORM = [{ fieldDesc: 'Number', fieldIdentify: '11', minLength: '6', length: '10' }];
const WELL: Answers = {
  getbillerlocation: yes({ locationId: 'MH' }),
  getregistrationform: yes([...FORM, { name: 'no field' }]),
  biller: yes({ extRefNum: 'R1' }),
  billerregenquiry: status(2),
  billdueenquiry: yes([{ atm: 980, invoiceNo: 'N1', amount: '', addnlInfo: '' }]),
  chargecalc: yes({}),
  billprocessci: yes({ errorId: 'ERR999', string2: 'P1' }, 9),
  GetBBPSTRANREQ: { Po_Bbps_Tran_Req_Id: 31 },
  BbpsTransaction: { Po_Bbps_Tran_Id: 52 },
};
const atOnce = async () => undefined;

async function typed(adhocFlag: string, answers: Answers = {}) {
  const bank = billBank({ ...WELL, ...answers });
  const bill = new DoreBill(scope, bank.calls, { name: 'Gram', corpCode: 'B1', adhocFlag });
  await bill.GetRegistrationForm(bank.ask);
  bill.myupdate(0, '017001');
  bill.Amount.set('150.50');
  const pay = async () => {
    vi.useFakeTimers();
    const ending = bank.settle(bill.plan());
    await vi.advanceTimersByTimeAsync(31_000);
    return ending;
  };
  return { ...bank, bill, pay };
}

afterEach(() => vi.useRealTimers());

it.each<[Answers, string, string, number[]]>([
  [{ biller: no(3) }, 'reversed', 'No.', [3]],
  [{ biller: LOST }, 'reversed', 'No connection.', [0]],
  [{ billerregenquiry: no(4) }, 'reversed', 'No.', [4]],
  [{ billerregenquiry: status('502') }, 'reversed', 'Rejected', [6]],
  [{ billerregenquiry: status('507') }, 'reversed', 'RegAckRcvd', [6]],
  [{ billerregenquiry: status('999') }, 'reversed', 'Please Contact to Administrator.', [6]],
  [{ chargecalc: no(5), TranRevRequest: row('05', 'Declined.') }, 'debited', `No. Declined. ${DEBITED}`, [5]],
  [{ billprocessci: yes({ errorId: 'E1', errorDesc: 'Closed.' }, 9) }, 'reversed', 'Closed.', [9]],
  [{ billprocessci: yes(null), TranRevRequest: row('12', 'Paid.') }, 'unknown', `${CONTACT} Paid. ${MAYBE_PAID}`, [1]],
  [{ billprocessci: yes({ errorId: 'E1', errorDesc: 504 }, 9) }, 'reversed', '504', [9]],
  [{ billprocessci: { message: { code: 5 }, Bbps_Req_Det_Id: 9 } }, 'reversed', CONTACT, [9]],
  [
    { billprocessci: { message: CONTACT }, TranRevRequest: row('05', 'No.') },
    'debited',
    `${CONTACT} No. ${DEBITED}`,
    [0],
  ],
  [{ billprocessci: LOST }, 'reversed', 'No connection.', [0]],
  [{ billprocessci: LOST, TranRevRequest: row('', 'Done.') }, 'reversed', 'No connection.', [0]],
  [{ billprocessci: no(9), TranRevRequest: { msg: 'Declined.' } }, 'debited', `No. Declined. ${DEBITED}`, [9]],
  [{ billprocessci: LOST, TranRevRequest: row('12', 'Paid.') }, 'unknown', `No connection. Paid. ${MAYBE_PAID}`, [0]],
])('after the debit, %j ends %s', async (answers, ended, text, reversals) => {
  const { pay, sent } = await typed('1', answers);
  expect(await pay()).toMatchObject({ ended, text: ended === 'reversed' ? sentences(text, REVERSED) : text });
  expect(sent('TranRevRequest').map((request) => request['Bbps_Req_Det_Id'])).toEqual(reversals);
  expect(sent('BbpsTransaction')).toEqual([]);
});

it('a failed record is shown and ends the records, but the bill stays paid', async () => {
  const { pay, names, alerts } = await typed('1', { BbpsTransaction: { msg: 'Not saved.' } });
  expect(await pay()).toMatchObject({
    ended: 'paid',
    paid: { billstatus: { status: 'Y', consumer: '017001', biller: 'Gram Urja', amount: '150.50' } },
  });
  expect([names().at(-1), alerts]).toEqual(['BbpsTransaction', ['Your payment has been made. Not saved.']]);
});

it('the registration is asked after one second, and then six times more', async () => {
  const { bill, ask, sent } = await typed('2', { billerregenquiry: [...Array(6).fill(status('507')), status('2')] });
  const pauses: number[] = [];
  await bill.Biller(ask, async (milliseconds) => void pauses.push(milliseconds));
  expect(pauses).toEqual([1000, 5000, 5000, 5000, 5000, 5000, 5000]);
  expect([bill.Amount(), sent('TranRevRequest')]).toEqual(['980.00', []]);
});

it.each([
  ['2', true, false],
  ['3', false, false],
  ['6', true, true],
])('with the flag %s the amount is read-only: %s; the charge is asked at once: %s', async (flag, readonly, charged) => {
  const { bill, ask, names } = await typed(flag);
  await bill.Biller(ask, atOnce);
  expect([bill.readonly, names().includes('chargecalc')]).toEqual([readonly, charged]);
});

it('a bill that arrives after the number has been changed is dropped', async () => {
  const { bill, ask, names } = await typed('2');
  const enquiry = bill.BillDueEnquiry(ask);
  bill.myupdate(0, '017002');
  await enquiry;
  expect([bill.fetched(), bill.Amount(), names().at(-1)]).toEqual([undefined, '150.50', 'billdueenquiry']);
});

it('no bill is asked for when the number is changed during its registration', async () => {
  const { bill, ask, sent } = await typed('2');
  await bill.Biller(ask, async () => bill.myupdate(0, '017002'));
  expect(sent('billdueenquiry')).toEqual([]);
});

it('the name of a consumer whose payment was refused is not given to the next one', async () => {
  const { bill, pay, sent } = await typed('1', { billprocessci: no(9), BBPSACLINK: { Pio_Bbps_Ac_Link_Id: 4 } });
  bill.linkacname.set('Mother');
  await pay();
  bill.myupdate(0, '017002');
  await pay();
  expect(sent('BBPSACLINK')).toMatchObject([{ Ac_Link_Name: 'Mother' }, { Ac_Link_Name: 'Gram017002' }]);
});

it('a consumer without a bill is saved once, and his name stays when the number is corrected', async () => {
  const { bill, ask, sent } = await typed('2', { billdueenquiry: no(7), BBPSACLINK: { Pio_Bbps_Ac_Link_Id: 4 } });
  bill.linkacname.set('Mother');
  const process = () => expect(bill.Biller(ask, atOnce)).rejects.toThrow('No.');
  await process();
  await process();
  bill.myupdate(0, '017002');
  await process();
  expect(sent('BBPSACLINK')).toMatchObject(
    ['017001', '017002'].map((Consumer_Number) => ({ Consumer_Number, Ac_Link_Name: 'Mother' })),
  );
});

it('the requests and records keep the order of their fields', async () => {
  const { bill, ask, pay, sent } = await typed('2');
  await bill.Biller(ask, atOnce);
  await pay();
  const fields = (name: string) => tracedFields(sent(name)[0]);
  const agent = 'Sub_Ag_Mst_Id Bank_Reg_Mst_Id Client_Mst_Id';
  const user = 'login_user_id Insti_Sub_Mst_Id CORPORATE_FLAG Corporate_Flag Secret_Key url';
  const biller = 'Biller_Id Bill_Amount Biller_Ref_Number Biller_Mob_No Biller_Email_Id Biller_Name Remarks';
  const closing = 'Actual_String Client_Mst_ID Bbps_Set_Mst_Id Sub_Ag_Mst_Id';
  expect(fields('billerregenquiry')).toBe(
    `Cat_Mst_Id VARCHAR_1 Method_Name ${agent} Client_Mst_ID Bbps_Set_Mst_Id Actual_String`,
  );
  expect(fields('billprocessci')).toContain(
    `VARCHAR_32 Method_Name ${agent} Actual_String Client_Mst_ID Bbps_Set_Mst_Id`,
  );
  expect(fields('GetBBPSTRANREQ')).toBe(
    `Bbps_Req_Det_Id Bbps_Tran_Id Cat_Mst_Id Biller_Id Biller_Name Bill_Amount Biller_Ref_Number Biller_Mob_No Biller_Email_Id Bill_Number Bill_Due_Date Remarks Input_Object Bbps_Set_Mst_Id Tran_Flag Tran_Status ${agent} Fetch_Bill_Response RRN_Number Actual_String Client_Mst_ID`,
  );
  expect(fields('GetBBPSTRANUPD')).toBe(`Request_From Bbps_Tran_Req_Id Tran_Flag Tran_Status Cat_Mst_Id ${closing}`);
  expect(fields('BbpsTransaction')).toBe(
    `Client_Mst_Id Bank_Reg_Mst_Id Bbps_Req_Det_Id Cat_Mst_Id ${biller} Cbs_Bbps_User_Code Cbs_Bbps_User_Name Request_From ${user} Sub_Ag_Mst_Id Bbps_Set_Mst_Id Bbps_Tran_Req_Id Unique_Refno Rrn_Number CbsTranID Actual_String Client_Mst_ID`,
  );
  expect(fields('BBPS_TRAN_PROCESS')).toContain(`RRN_Number ${biller} ${user} ${closing}`);
  expect(sent('billprocessci')).toMatchObject([
    { Cat_Mst_Id: 'Power', VARCHAR_14: 'Asha', VARCHAR_20: 'N1', VARCHAR_8: '980.00' },
  ]);
  expect(sent('BBPS_TRAN_PROCESS')).toMatchObject([
    { CBS_TranID: 52, Remarks: expect.stringMatching(/^P1#\d+#77#S77#31$/) },
  ]);
});

describe('a saved consumer', () => {
  async function saved(adhocFlag = '1') {
    const shown = await typed(adhocFlag);
    const consumer = {
      CONSUMER_NUMBER: '017001',
      INPUT_OBJECT: '',
      AC_LINK_NAME: 'Home',
      BBPS_AC_LINK_ID: 4,
      REG_UNIQUE_ID: 'OLD',
    };
    shown.bill.takeSaved(consumer, [{ ...FORM[0], value: '017001' }]);
    return shown;
  }

  it('is paid under his registration', async () => {
    const { pay, sent } = await saved();
    await pay();
    expect([sent('biller'), sent('billprocessci')]).toMatchObject([[], [{ VARCHAR_3: 'OLD' }]]);
  });

  it('whose registration had never been confirmed is paid under his new one, and not saved again', async () => {
    const { bill, ask, pay, sent } = await saved('2');
    await bill.Biller(ask, atOnce);
    await pay();
    const number = sent('biller')[0]!['VARCHAR_4'];
    expect([sent('billprocessci'), sent('BBPSACLINK')]).toMatchObject([[{ VARCHAR_3: number }], []]);
  });

  it('is a new one with another number', async () => {
    const { bill, pay, sent } = await saved();
    bill.myupdate(0, '017002');
    await pay();
    expect(sent('billprocessci')).toMatchObject([{ VARCHAR_3: sent('biller')[0]!['VARCHAR_4'], VARCHAR_15: '017002' }]);
    expect(sent('BBPSACLINK')).toMatchObject([{ Ac_Link_Name: 'Gram017002' }]);
  });
});

it.each([
  [10, true, '965.00', 'Early Payment Amount'],
  [11, true, '980.00', 'Base Bill Amount'],
  [20, true, '980.00', 'Base Bill Amount'],
  [21, true, '1000.00', 'Late Payment Amount'],
  [21, false, '980.00', 'Base Bill Amount'],
])('on %i March, with tags: %s, the preset is %s', (day, tagged, BillAmount, amountLabel) => {
  const tag = [{ name: 'Late Payment Amount', value: 1000 }, { name: 'Early Payment Amount', value: '965' }]; // prettier-ignore
  const addnlInfo = { tag: [{ name: 'Early Payment Date', value: '2026-03-10' }] };
  const bill = { atm: '980', expiryDate: '20-03-2026', amount: tagged ? { tag } : ('' as const), addnlInfo };
  expect(readBill(bill, new Date(2026, 2, day, 18))).toMatchObject({ BillAmount, amountLabel });
});
