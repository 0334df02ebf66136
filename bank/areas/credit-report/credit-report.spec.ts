/*
 * Asks the credit bureau, the mobile prefill and the document reading through their API paths and
 * checks the replies. Each test logs in for itself and sends its requests through the `ask` it
 * gets back. Several tests depend on the order of their requests, because an earlier one can leave
 * an enquiry behind or use up an OTP.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { BureauEntry, DocReply, MobileAuthOtpReply, MobileDetailsReply } from '#contract';
import { specimenPicture } from '../../core/specimens.ts';
import { type Ask, logIn } from '../../server/testing.ts';

const applicant = { UserId: 2, VerificationKey: 'DEMO123', CustRefField: 'REF1', FirstName: 'Any', Postal: '411005' };

/**
 * Gives the first entry of the bureau's list. A reply without CCRResponse makes the indexing
 * throw, so the test stops here and not at a later assertion.
 */
async function entryOf(ask: Ask, IDValue: string, DOB: string): Promise<BureauEntry> {
  const { CCRResponse } = await ask('/api/equiFax/getEqifaxData', { ...applicant, IDValue, DOB });
  return (CCRResponse?.CIRReportDataLst as BureauEntry[])[0]!;
}

test('the bureau needs the birth date that belongs to the number, and remembers only who was found', async () => {
  const { ask } = logIn('fresh');
  // Each pair has one thing wrong: the right number with a birth date a day late, then the right
  // date without a number.
  for (const [number, born] of [
    ['ABCPF0103K', '1995-11-03'],
    ['', '1995-11-02'],
  ] as const) {
    const { Error, CIRReportData } = await entryOf(ask, number, born);
    assert.deepEqual([Error?.ErrorDesc, CIRReportData], ['Consumer not found in bureau', undefined]);
  }
  // The total is read before the present enquiry counts, so the first hit shows 0 and the second
  // 1. The two failed requests above must have left no enquiry, or this would start higher.
  for (const total of ['0', '1'])
    assert.equal((await entryOf(ask, 'ABCPF0103K', '1995-11-02')).CIRReportData?.EnquirySummary?.Total, total);
});

test("a report's summary adds up the ledger's loan and the other lenders' accounts", async () => {
  const { CIRReportData } = await entryOf(logIn('asha').ask, 'MH1220100010101', '1988-03-14');
  // Only these three fields are compared; the summary may hold more. The balances add up to
  // 1503820.00.
  assert.partialDeepStrictEqual(CIRReportData?.RetailAccountsSummary, {
    NoOfAccounts: '4',
    NoOfActiveAccounts: '3',
    TotalBalanceAmount: (1_436_820 + 25_000 + 42_000).toFixed(2),
  });
});

test("the prefill's OTP has four digits, is good once, and is sent for the customer's own number only", async () => {
  const { ask, lastText } = logIn('asha');
  const karza = (task: object) =>
    ask('/api/zoopone/karza_Process', { UserId: '3', VerificationKey: 'DEMO1234', ...task });
  // A number that is not the customer's own gets an empty result, not an error.
  assert.deepEqual((await karza({ Method: 'Mobile_AuthOTP', MobileNo: '9800000113' })).result, {});

  const { request_id } = (await karza({ Method: 'Mobile_AuthOTP', MobileNo: '9800000101' })) as MobileAuthOtpReply;
  // The word boundary after four digits makes a longer code fail to match, and the test then
  // throws on the null.
  const code = /^\d{4}\b/.exec(lastText())![0];
  const names = [];
  // The wrong guess comes first to show that it does not spend the code; the repeat shows that
  // success does.
  for (const OTP of ['0000', code, code]) {
    const reply = (await karza({ Method: 'Mobile_Details', Request_id: request_id, OTP })) as MobileDetailsReply;
    names.push(reply.result?.identity?.name);
  }
  assert.deepEqual(names, [undefined, 'Asha Kulkarni', undefined]);
});

test('a reading tells the true kind of a sample, and needs a picture and the key', async () => {
  const { ask } = logIn('asha');
  const read = (Id_Image: string | undefined, Z_VerificationKey = 'DEMO123'): Promise<DocReply> =>
    ask('/api/zoopone/Doc_Process', { Z_Method: 'Id_OCR', Card_Type: 'PAN', Z_VerificationKey, Id_Image });
  // The request claims a PAN card but carries a licence, so the expected type can only come from
  // the picture.
  const licence = (await specimenPicture('asha-licence'))?.toString('base64');
  assert.equal((await read(licence)).id_type, 'DRIVING_LICENSE');
  // An unknown picture is still answered, with status 0, while an empty one or a wrong key is
  // refused with code 0.
  assert.equal((await read('AAAA')).transaction_status, 0);
  assert.equal((await read('')).code, 0);
  assert.equal((await read(licence, 'DEMO1234')).code, 0);
});
