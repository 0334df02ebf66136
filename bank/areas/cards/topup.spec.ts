import assert from 'node:assert/strict';
import { test } from 'node:test';
import { logIn, rowsOf } from '../../server/testing.ts';
import { vendor } from './prepaid-cards.ts';

const PD = '/api/topupcard/PD_REQUEST';

const cases: [rupees: number, change: object, loadCode: number, reversal: string, moved: boolean, loaded: boolean][] = [
  [500, {}, 1, '12', true, true],
  [591, {}, 0, '00', false, false],
  [592, {}, 0, '05', true, false],
  [593, {}, 0, '12', true, true],
  [594, {}, 0, '00', false, false],
  [500, { CardNumber: '5089991001018412' }, 0, '00', false, false],
  [500, { MerchantPassword: 'guess' }, 0, '00', false, false],
  [500, { TranAmt: 5_000_000 }, 0, '00', false, false],
];

for (const [rupees, change, loadCode, reversal, moved, loaded] of cases)
  test(`a top-up of ${rupees} with ${JSON.stringify(change)}, each step sent twice, moves money once at most`, async () => {
    const { ask, bank } = logIn('asha');
    const { ACCOUNT_NUMBER, CARD_NUMBER } = (await ask(PD, { KEYWORD: 'GETPDAC' })).cursor1[0]!;
    const account = bank.account(ACCOUNT_NUMBER!)!;
    const before = account.balance;
    const card = {
      CardNumber: CARD_NUMBER,
      MerchantId: vendor.MERCHANT_ID,
      MerchantPassword: vendor.MERCHANT_PASSWORD,
    };
    const registration = { New_Ac_Number: ACCOUNT_NUMBER, Card_Number: CARD_NUMBER, RRN: 1, TranAmount: rupees };
    const payment = { RRN_Number: 1, transactionAmount: rupees, debitNarration: 'N', Username: vendor.USERNAME, Password: vendor.PASSWORD }; // prettier-ignore

    await ask('/api/topupcard/PD_Request_Process', { ...registration, TPIN: '000000' });
    assert.equal((await ask('/api/topupcard/InstaPayment', payment)).code, 0, 'no debit without the right PIN');
    await ask('/api/topupcard/PD_Request_Process', { ...registration, TPIN: '445566' });
    await ask('/api/topupcard/InstaPayment', payment);
    const { bankReferenceNumber } = await ask('/api/topupcard/InstaPayment', payment);
    const load = { ...card, RRN: bankReferenceNumber, TranAmt: rupees * 100, ...change };
    assert.equal((await ask('/api/topupcard/Load_Card', load)).code, loadCode);
    await ask('/api/topupcard/Load_Card', load);
    assert.equal((await ask(PD, { KEYWORD: 'INSTAREVERSAL', Request_RRN: 1 })).cursor1[0]!.RESPONSE_CODE, reversal);

    const enquiry = { ...card, Account_Number: ACCOUNT_NUMBER, KEYWORD: 'CardInfoEnquiry' };
    const { data } = await ask('/api/topupcard/CardRequest', enquiry);
    assert.equal(before - account.balance, moved ? rupees * 100 : 0);
    assert.equal(Number(rowsOf(data)[0]!.AvailableBalAmt), 1250.5 + (loaded ? rupees : 0));
    assert.equal(bank.ledger.total(), 0);
  });

for (const [rupees, refused] of Object.entries({ 595: 'CARDTOPUP', 596: 'CARDTOPUPRESP' }))
  test(`of a top-up of ${rupees} only ${refused} is refused`, async () => {
    const { ask } = logIn('asha');
    const { ACCOUNT_NUMBER, CARD_NUMBER } = (await ask(PD, { KEYWORD: 'GETPDAC' })).cursor1[0]!;
    const registration = { New_Ac_Number: ACCOUNT_NUMBER, Card_Number: CARD_NUMBER, RRN: 1, TranAmount: rupees };
    await ask('/api/topupcard/PD_Request_Process', { ...registration, TPIN: '445566' });
    for (const KEYWORD of ['INSTAPAYRESP', 'CARDTOPUP', 'CARDTOPUPRESP']) {
      const { code } = await ask(PD, {
        KEYWORD,
        Request_RRN: 1,
        User_Name: vendor.USERNAME,
        Password: vendor.PASSWORD,
      });
      assert.equal(code, KEYWORD === refused ? 0 : 1, KEYWORD);
    }
  });
