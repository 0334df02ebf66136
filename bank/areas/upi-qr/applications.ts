// The two ways to a new QR code: through the sponsor bank, and through our own.
import type { Context } from '../../core/context.ts';
import { homeBranch } from '../../core/directory.ts';
import { textOf } from '../../core/fields.ts';
import { handleOf, merchantOf, type UpiAddress } from '../../core/merchants.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { refuse } from '../../core/refusals.ts';

const refusedCategory = 5944;
const refusal = 'A QR code is not issued for this category of business.';

export function applications(operations: OperationTable): void {
  operations.on('/api/quandimore/Get_MCC_Code_Data', () =>
    rows(merchantCodes.map(([CODE_GROUP_ID, CODE_DESCRIPTION]) => ({ CODE_GROUP_ID, CODE_DESCRIPTION }))),
  );

  operations.on('/api/quandimore/UserDetailsYesb', (request, context) => {
    const { customer, user } = context;
    const account = context.account(textOf(request, 'Account_Number'));
    const names = customer.name.split(' ');
    return rows([
      {
        INSTITUTION_NAME: customer.name,
        CUSTOMER_NAME: customer.name,
        CUSTOMER_FIRST_NAME: names[0],
        CUSTOMER_MIDDLE_NAME: null,
        CUSTOMER_LAST_NAME: names.at(-1),
        DATE_OF_BIRTH: customer.birthDate,
        ADDRESS: customer.address,
        CITY_NAME: customer.city,
        PIN_CODE: Number(customer.pincode),
        DISTICT_ID: 521,
        STATE_ID: 27,
        TAHSIL_ID: 0,
        MOBILE_NO: customer.mobile,
        EMAIL: customer.email,
        GST_NO: null,
        SETT_ACCOUNT_NUMBER: account.number,
        SETT_ACCOUNT_NAME: customer.name,
        SETT_IFSC_CODE: homeBranch.ifsc,
        KYC_COMPLETE_FLAG: 'Y',
        CBS_CUSTOMER_ID: customer.id,
        INET_CORP_ID: user.corpId,
        INET_USER_ID: user.id,
        INET_CORPORATE_FLAG: customer.kind,
      },
    ]);
  });

  operations.on('/api/quandimore/GenerateQrCode', (request, context) => {
    const address = addAddress(context, textOf(request, 'Sett_Ac_Number'), textOf(request, 'Mcc'));
    if (!address) return { code: 1, msg: 'SUCCESS', responseCode: '12', responseMessage: refusal };
    const { vpa, category } = address;
    const qrString = `upi://pay?pa=${vpa}&pn=${encodeURIComponent(context.customer.name)}&mc=${category}&cu=INR`;
    return { code: 1, msg: 'SUCCESS', responseCode: '00', responseMessage: 'Your QR code is ready.', qrString, vpa };
  });

  operations.on('/api/quandimore/Generate_qr_code', (request, context) => {
    const address = addAddress(context, textOf(request, 'New_Ac_Number'), textOf(request, 'Mcc_Code_Mst_Id'));
    return { code: 1, msg: address ? 'Success' : refusal };
  });
}

/** Makes the client a merchant, if it is none yet. Gives nothing for a category that gets no code. */
function addAddress(context: Context, accountNumber: string, code: string): UpiAddress | undefined {
  const { client } = context;
  const { flag, addresses } = merchantOf(client);
  if (flag !== 'B') refuse('Your QR code is kept by the UPI service.');
  const { product } = context.account(accountNumber);
  if (product !== 'savings' && product !== 'current') refuse('This account cannot receive UPI payments.');
  const [category] = merchantCodes.find(([known]) => String(known) === code) ?? refuse('There is no such category.');
  if (category === refusedCategory) return undefined;

  const address = { vpa: `${handleOf(client)}${addresses.length + 1}@solvane`, category };
  addresses.push(address);
  client.merchant = true;
  return address;
}

const merchantCodes: [code: number, description: string][] = [
  [4121, 'Taxicabs and rides'],
  [4814, 'Telecommunication services'],
  [4900, 'Electricity, gas and water'],
  [5172, 'Petroleum products'],
  [5251, 'Hardware stores'],
  [5311, 'Department stores'],
  [5411, 'Groceries and supermarkets'],
  [5441, 'Sweet shops'],
  [5451, 'Dairy products'],
  [5462, 'Bakeries'],
  [5541, 'Service stations'],
  [5651, 'Family clothing stores'],
  [5661, 'Shoe stores'],
  [5712, 'Furniture'],
  [5732, 'Electronics'],
  [5812, 'Restaurants'],
  [5814, 'Fast food'],
  [5912, 'Medical stores'],
  [5942, 'Book shops'],
  [5944, 'Jewellery'],
  [5992, 'Florists'],
  [7230, 'Beauty and barber shops'],
  [7538, 'Car service'],
  [8011, 'Doctors'],
  [8062, 'Hospitals'],
  [8211, 'Schools'],
  [8299, 'Coaching classes'],
  [8661, 'Religious organisations'],
];
