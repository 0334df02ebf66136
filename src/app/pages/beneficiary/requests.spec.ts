import type { LoginInfoRecord } from '#contract';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { HeldPayee, saveOf } from './requests';

const session = {
  loginInfo: { CLIENT_MST_ID: 5001, CORPORATE_FLAG: 'C', CBS_CUSTOMER_ID: '100101' } as LoginInfoRecord,
} as UserLoginDataService;

/** The body as it is posted: without what has no value. */
const body = (Flag: 'N' | 'M' | 'R', payee: HeldPayee) =>
  JSON.parse(JSON.stringify(saveOf(session, 'Y', Flag, payee, '001122')));

const elsewhere: HeldPayee = { BENE_MST_ID: 7, BENE_TYPE_FLAG: 'O', IFSC_CODE: 'bhvb0000001', BANK_NAME: 'Bank' };

it.each([
  // flag, what is sent, and what is not
  [
    'N' as const,
    {
      Ifsc_Code: 'BHVB0000001',
      Corporate_Flag: 'C',
      CORPORATE_FLAG: 'C',
      IFSC: '',
      Bene_Address: '',
      Bank_Branch_Name: '',
    },
    ['Beneficiary_ID'],
  ],
  [
    'M' as const,
    {
      Ifsc_Code: 'BHVB0000001',
      Corporate_Flag: 'I',
      Beneficiary_ID: 7,
      Bank_Name: 'Bank',
      Bene_Name: '',
      Branch_Location: '',
    },
    ['Bene_Address', 'Bank_Branch_Name', 'Max_Tran_Limit', 'loginInfo', 'CORPORATE_FLAG', 'Request_Mode', 'IFSC'],
  ],
  [
    'R' as const,
    { Ifsc_Code: 'bhvb0000001', Corporate_Flag: 'I', Beneficiary_ID: 7, Bank_Name: '', Bene_Address: '' },
    ['Bank_Branch_Name', 'Max_Tran_Limit', 'loginInfo', 'CORPORATE_FLAG', 'Request_Mode', 'IFSC'],
  ],
])('a request with the flag %s says what the bank expects of it', (Flag, sent, left) => {
  const request = body(Flag, elsewhere);
  expect(request).toMatchObject({ ...sent, Flag, TPIN: '001122', Client_Mst_Id: 5001, Customer_ID: '100101' });
  expect(left.filter((field) => field in request)).toEqual([]);
});
