import { addClientRequest, clientUpdateRequest } from './client';

const client = {
  accountNumber: '003011001021',
  Customer_ID: 100102,
  user: { INET_USER_ID: 'NIKHIL102', INET_CORP_ID: 'JOSHI', CORPORATE_FLAG: 'B' },
};
const added = (row: object) => addClientRequest(row, { ...client, proofs: ['', '', '', ''] });

it('a customer of whom the bank knows little becomes a client all the same', () => {
  expect(added({ PAN_NUMBER: null, PIN_CODE: null, ACNO: null })).toMatchObject({
    pan_number: '',
    pin_code: 0,
    state_code: 0,
    bank_ac_number: '003011001021',
    date_of_birth: '', // neither today nor "Invalid date"
    gst_reg_date: '',
  });
  expect(clientUpdateRequest({ CLIENT_FNAME: 'Nikhil', CLIENT_LNAME: 'Joshi' }, client)).toMatchObject({
    Client_Name: 'Nikhil  Joshi',
    Bank_Ac_Number: '003011001021',
    Cbs_Customer_Mobno: 0,
  });
});

it('the row of the bank is sent in the forms that the server reads', () => {
  const row = { PAN_NUMBER: 'abcpj1234k', ADDRESS_1: ' 4 Gangapur Road ', DATE_OF_BIRTH: '1992-07-21', ACNO: '0042' };
  expect(added(row)).toMatchObject({
    pan_number: 'ABCPJ1234K',
    address_1: '4 Gangapur Road',
    date_of_birth: '21-Jul-1992',
    bank_ac_number: '0042',
  });
});

it('who is both a person and a company is registered as both, but linked as the person', () => {
  expect(added({})).toMatchObject({ Inet_Corp_Id: 'JOSHI', Inet_Corporate_Flag: 'B' });
  expect(clientUpdateRequest({}, client)).toMatchObject({ Inet_Corp_Id: 'NIKHIL102', Inet_Corporate_Flag: 'I' });
});
