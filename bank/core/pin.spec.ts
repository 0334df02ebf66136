/*
 * Sends a wrong transaction PIN to each operation in a table and checks that the reply counts the
 * try and that no OTP goes out. One helper makes the request and compares the reply. An approval
 * has its own test, because a maker must first enter a transfer before a checker has something to
 * approve.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Path } from '#contract';
import { logIn } from '../server/testing.ts';

/**
 * Branch 003, a product code, the customer 100101 and a running 1: product 01 gives 003011001011.
 */
const [SAVINGS, CURRENT, FIXED] = ['003011001011', '003021001011', '003111001011'];
const TRANSFER = '/api/quandimore/GetTranOTPRequest';
const debit = { Account_No: SAVINGS, Tran_Amount: '100' };

/** Everything that asks for the transaction PIN, with as much of its request as is read before the PIN. */
const guarded: [Path, { Tran_Mode?: string; [field: string]: unknown }][] = [
  [TRANSFER, { ...debit, Tran_Mode: 'FUND_OWN', Bene_Account: CURRENT }],
  [TRANSFER, { ...debit, Tran_Mode: 'P2P', Bene_Account: '9800000103', Bene_ID: '9100103' }],
  [TRANSFER, { ...debit, Tran_Mode: 'BBPS' }],
  ['/api/quandimore/Quick_Transfer_OTP_Request', { ...debit, Tran_Mode: 'QUICK_SAME', Bene_Account: '003011001031' }],
  ['/api/quandimore/Bene_Save', {}],
  ['/api/quandimore/OpenBankAccRequest', {}],
  ['/api/quandimore/DepositPrematurity', { Debit_Ac_Number: FIXED, OPFlag: 'P' }],
  ['/api/quandimore/CardOTPRequest', { Account_No: SAVINGS, Block_Flag: 'B' }],
  [
    '/api/topupcard/PD_Request_Process',
    { New_Ac_Number: SAVINGS, Card_Number: '5089991001017301', RRN: 1, TranAmount: 500 },
  ],
  ['/api/quandimore/Get_ChequbookOTP', {}],
  ['/api/quandimore/StopPay_OTP_Req', {}],
  ['/api/quandimore/Standing_Order_Request', {}],
];

/**
 * The wrong PIN goes under both field names, so that one helper fits all the paths. It differs
 * from the start PIN 445566 in its last digit.
 */
async function assertRefused({ ask, lastText }: ReturnType<typeof logIn>, path: Path, request: object): Promise<void> {
  const reply = await ask(path, { ...request, TPIN: '445567', TranPswd: '445567' });
  // Three tries less this one leaves 2, so the client must not have mistyped this PIN before.
  assert.deepEqual([reply.msg, lastText()], ['Wrong transaction PIN. Tries left: 2', '']);
}

for (const [path, request] of guarded)
  test(`a wrong transaction PIN gets no OTP from ${path} ${request.Tran_Mode ?? ''}`, () =>
    assertRefused(logIn('asha'), path, request));

test('a wrong transaction PIN gets the checker no OTP for an approval', async () => {
  const [maker, checker] = [logIn('maker', 'wrong-pin'), logIn('checker', 'wrong-pin')];
  const payee = maker.user.customer.payees.find(({ type }) => type === 'O')!;
  const transfer = { Tran_Mode: 'FUND_NEFT', Account_No: '003022001061', Bene_Account: payee.accountNumber };
  // The right PIN here, or nothing would wait for the checker. `transfer` comes after `debit` to
  // replace the savings account with the company's.
  await maker.ask(TRANSFER, { ...debit, ...transfer, TPIN: '445566' });
  const [item] = (await checker.ask('/api/quandimore/Get_PendingApproval')).cursor1;
  const approval = { Accept_Reject: 'Y', Short_Code: item!.SHORT_CODE, Referance_ID: item!.REF_MST_ID };
  await assertRefused(checker, '/api/quandimore/Pending_Auth_OTP', approval);
});
