import assert from 'node:assert/strict';
import { test } from 'node:test';
import { identity } from '../../core/identity.ts';
import { specimenOf, specimenPicture, specimens } from '../../core/specimens.ts';
import { logIn, phoneOf } from '../../server/testing.ts';

const sample = async (name: string) => (await specimenPicture(name))!.toString('base64');
const zoop = { UserId: 2, VerificationKey: 'DEMO123', Consent: 'Y' };

const names = ['Maiden', 'Fath_Spou', 'Mother'].flatMap((whose) =>
  ['Pref', 'Fname', 'Mname', 'Lname'].map((part) => [`Cust_${whose}_${part}`, 'NA']),
);
const details = {
  ...Object.fromEntries(names),
  REQKEYWORD: 'CKYCCUST',
  Father_Spou_Name_Flag: 'F',
  Place_Of_Birth: 'Pune',
  Pan: 'ABCPA0101K',
  Aadhaar_Card: '729400100101',
};

test('every sample is known as itself, and is small enough to travel unchanged', async () => {
  for (const specimen of specimens) {
    const picture = await sample(specimen.name);
    assert.equal(await specimenOf(picture), specimen);
    assert.ok((picture.length * 3) / 4 < 50 * 1024, specimen.name);
  }
});

test("a KYC is under process only with five pictures under one detail id of the customer's own", async () => {
  const { ask, bank } = logIn('asha', 'kyc-update');
  const save = async (change = {}) => (await ask('/api/quandimore/GetKyc', { ...details, ...change })).cursor1[0]!;
  const flag = async () =>
    (await ask('/api/quandimore/GetKyc', { REQKEYWORD: 'CKYCDATA' })).cursor1[0]!.CKYC_MERGE_FLAG;
  const upload = async (CustDet_Id: unknown, Document_Type: string, Image = photo, by = ask) =>
    (await by('/api/quandimore/UpdateImage', { REQKEYWORD: 'CKYCDOC', CustDet_Id, Document_Type, Image })).cursor1[0]!
      .RESPONSE_CODE;
  const photo = await sample('asha-photo');

  assert.match((await save({ Pan: 'ABCPN0102K' })).RESPONSE_MESSAGE!, /PAN does not belong/);
  const [first, second] = [(await save()).TAB_APP_CKYC_CUST_DETID, (await save()).TAB_APP_CKYC_CUST_DETID];
  for (const type of ['Pan', 'Adhar_Front', 'Adhar_Back', 'Customer_Photo'])
    assert.equal(await upload(first, type), '00');
  assert.equal(await upload(second, 'cust_sign'), '00');
  assert.equal(await upload(first, 'cust_sign', await sample('blank')), '05');
  assert.equal(await upload(first, 'cust_sign', `iVBOR${'A'.repeat(70_000)}`), '04');
  assert.equal(await upload(first, 'cust_sign', `data:image/png;base64,${photo}`), '04');
  const other = logIn('rich', 'kyc-update');
  assert.equal(other.bank, bank);
  assert.equal(await upload(first, 'cust_sign', photo, other.ask), '01');
  assert.equal(await flag(), 'Y');
  await upload(first, 'cust_sign');
  assert.equal(await flag(), 'N');
});

test("a company's KYC takes the PAN that its profile shows", async () => {
  const { ask } = logIn('maker');
  const { cursor1 } = await ask('/auth/local/addClient', { opflag: 'V' });
  const papers = { Pan: cursor1![0]!.PAN_NUMBER, Aadhaar_Card: String(cursor1![0]!.AADHAR_NUMBER) };
  const saved = await ask('/api/quandimore/GetKyc', { ...details, ...papers });
  assert.equal(saved.cursor1[0]!.RESPONSE_CODE, '00');
});

test('the verification services refuse wrong keys, unknown numbers and pictures that are no sample', async () => {
  const { ask, askBeforeLogin } = logIn('asha');
  const verify = (body: object) => askBeforeLogin('/api/zoopone/zoop_process', { ...zoop, Method: 'Id_OCR', ...body });
  const ocr = { Method: 'KYCOCR', UserId: '3', VerificationKey: 'DEMO1234', fileB64: 'AAAA' };

  assert.partialDeepStrictEqual(await ask('/api/zoopone/karza_Process', ocr), { code: 1, statusCode: 102 });
  assert.equal((await ask('/api/zoopone/karza_Process', { ...ocr, VerificationKey: 'DEMO123' })).code, 0);
  assert.equal((await verify({ APICode: 'Pan', PanNo: 'ABCPA0101K', VerificationKey: 'WRNG123' })).code, 0);
  assert.equal(await verify({ APICode: 'Id_OCR', Id_Image: 'AAAA' }), 'Invalid Value for id_image');
  const unknown = await verify({ APICode: 'Id_OCR', Id_Image: await sample('unknown-pan') });
  assert.equal(unknown.verification_status, 'FAILED');
  const passport = { APICode: 'Verify_Passport', Epic_No: 'S0100102' };
  assert.equal((await verify({ ...passport, Date_of_Birth: '21/07/1992' })).response_msg, 'Success');
  assert.deepEqual((await verify({ ...passport, Date_of_Birth: '14/03/1988' })).data, [{ pan_status: 'INVALID' }]);
});

test('an application needs a PAN, a branch and a mobile number, and is taken once', async () => {
  const { askBeforeLogin } = phoneOf('new');
  const application = { Secret_Key: identity.secretKey, PAN: 'ABCPN0102K', Branch_Id: 7, Mobile_No: '9800000102' };
  const cases: [object, RegExp][] = [
    [{ PAN: undefined }, /PAN is required/],
    [{ Branch_Id: 99 }, /branch/],
    [{ Mobile_No: '98000' }, /mobile number/],
    [{}, /Its number is 240001/],
    [{}, /already been received/],
  ];
  for (const [change, message] of cases) {
    const reply = await askBeforeLogin('/api/quandimore/Account_Open_Request', { ...application, ...change });
    assert.match(reply.cursor1[0]!.RESPONSE_MESSAGE!, message);
  }
});
