import assert from 'node:assert/strict';
import { test } from 'node:test';
import { logIn, rowsOf } from '../../server/testing.ts';

const picture = 'data:image/png;base64,AQID';
const elsewhere = {
  Bank_Ifsc: 'BHVB0001204',
  Bank_Ac_Number: '123456789',
  Bank_Ac_Name: 'Shanti',
  Bank_Ac_Type: 'CA',
  DocMstID_Bank: 32,
  Doc_IMG_Bank: picture,
};

function shop() {
  const { ask, lastOtp } = logIn('shop');
  const send = (Opflag: string, body = {}) => ask('/api/quandimore/ClientBankDetails', { Opflag, ...body });
  const change = async (Opflag: string, body: object) => {
    const { Po_Otp_Det_ID } = await ask('/auth/local/GetOTP', { flag: 'BA' });
    await ask('/auth/local/CheckOTP', { otp: lastOtp(), OTP_Det_ID: Po_Otp_Det_ID });
    return send(Opflag, body);
  };
  const flags = async () =>
    rowsOf((await send('V')).data)
      .map(({ DEFAULT_FLAG }) => DEFAULT_FLAG)
      .join('');
  return { ask, lastOtp, send, change, flags };
}

test('exactly one account is primary, and each change needs an OTP of its own', async () => {
  const { ask, send, change, flags } = shop();
  const [first, second] = rowsOf((await change('N', elsewhere)).data).map((row) => ({
    Client_Bank_Mst_Id: row.CLIENT_BANK_MST_ID,
  }));
  assert.match((await send('D', second)).msg, /verify the OTP/);
  assert.equal(await flags(), 'YN');

  await change('M', { ...elsewhere, ...second, Default_Flag: 'Y' });
  assert.equal(await flags(), 'NY');
  assert.equal((await ask('/api/quandimore/GetClientDetails')).cursor1[0]!.BANK_AC_NUMBER, '123456789');
  assert.match((await change('D', second!)).msg, /primary/);
  await change('D', first!);
  assert.equal(await flags(), 'Y');
});

test('an unknown IFSC and a second entry are refused', async () => {
  const { change, flags } = shop();
  assert.match((await change('N', { ...elsewhere, Bank_Ifsc: 'NONE0000001' })).msg, /IFSC/);
  await change('N', elsewhere);
  assert.match((await change('N', elsewhere)).msg, /already/);
  assert.equal(await flags(), 'YN');
});

test('a link needs the right customer id, and adds the account to the list', async () => {
  const { ask, lastOtp, flags } = shop();
  const nikhil = { CBS_AcNo: '003011001021', Mobile_No: '9800000102', DOB: '21/Jul/1992', Client_Mst_Id: 5010 };
  const start = async (Customer_ID: string) =>
    (await ask('/api/quandimore/RegOTPProcess', { ...nikhil, Customer_ID })).cursor1[0]!;
  assert.notEqual((await start('100101')).RESPONSE_CODE, '00');
  const { RRN_NUMBER } = await start('100102');
  const { cursor1 } = await ask('/api/quandimore/Bank_Registration_Process', {
    RRN_Number: RRN_NUMBER,
    OTP: lastOtp(),
  });
  assert.equal(cursor1[0]!.CORPORATE_FLAG, 'I');
  await ask('/api/quandimore/Client_Update');
  assert.equal(await flags(), 'YN');
});

test('only "M" changes the profile, and only a login reads it', async () => {
  const { ask, askBeforeLogin } = logIn('asha');
  const stored = async () => (await ask('/auth/local/addClient', { opflag: 'V' })).cursor1![0]!;
  const { CLIENT_REQ_DET_ID } = await stored();
  const save = (opflag: string, more = {}) =>
    ask('/auth/local/addClient', {
      opflag,
      client_req_det_id: CLIENT_REQ_DET_ID,
      client_fname: 'Usha',
      client_lname: 'K',
      address_1: 'Pune',
      ...more,
    });

  assert.equal((await save('N')).status, 'RNF');
  assert.notEqual((await save('M', { aadhar_number: '999999999999' })).status, 'RNF');
  assert.equal((await stored()).CLIENT_FNAME, 'Asha');
  await save('M', { date_of_birth: '07 / Mar / 1990' });
  assert.equal((await stored()).CLIENT_FNAME, 'Usha');
  assert.equal(
    (await askBeforeLogin('/auth/local/addClient', { opflag: 'V', login_user_id: '9800000101' })).cursor1,
    undefined,
  );
});
