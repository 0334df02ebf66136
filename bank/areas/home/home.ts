import { readFileSync } from 'node:fs';
import { optionalText } from '../../core/fields.ts';
import { aadhaarOf, panOf } from '../../core/id-register.ts';
import { merchantOf } from '../../core/merchants.ts';
import { approved, type OperationTable, rows } from '../../core/operations.ts';
import { refuse } from '../../core/refusals.ts';
import { menuRows } from './menu.ts';

export function home(operations: OperationTable): void {
  operations.on('/api/quandimore/GetBankMenu', (_request, { origin }) => rows(menuRows(origin)));

  operations.on('/api/quandimore/Profile_Info', (_request, { customer }) =>
    rows([
      {
        CUST_ID: customer.id,
        CUSTOMER_NAME: customer.name,
        CUSTOMER_TYPE: customer.kind === 'I' ? 1 : 2,
        EMAIL_ID: customer.email,
        MOBILE: customer.mobile,
        PANNO: panOf(customer),
        AADHARNO: aadhaarOf(customer),
        DOB: customer.birthDate,
        ADDRESS: `${customer.address}, ${customer.city} ${customer.pincode}`,
        GENDER: customer.gender ?? null,
        CUSTOMER_PHOTO: null,
      },
    ]),
  );

  operations.onBeforeLogin('/api/quandimore/Get_LoginTriger', (_request, { client }) => {
    if (!client.merchant) return refuse('No Record Found');
    const { addresses } = merchantOf(client);
    return rows(
      addresses.map(({ vpa, category }) => ({ ...approved('Success'), VPA: vpa, MCC_CODE_MST_ID: category })),
    );
  });

  operations.on('/api/quandimore/Get_Bbps_Category', () => rows(billKinds));

  operations.on('/api/quandimore/AuthorizeClient', (request, { session }) => {
    const right = session.client.loginPin.matches(optionalText(request, 'Login_Pass'));
    return { code: 1, msg: 'SUCCESS', Po_Responce: right ? 'Y' : 'N' };
  });

  operations.on('/api/quandimore/GetFiles', ({ KEY }) => ({
    code: 1,
    msg: 'SUCCESS',
    fileName: KEY ? '' : rateSheets,
  }));
}

/** In `bank/pictures`. The bank has no slides for the dashboard. */
const rateSheets = 'fixed-deposit-rates.svg,recurring-deposit-rates.svg,loan-rates.svg,';

/** What can be paid through the bill-payment system, and how it is drawn. */
const billKinds = Object.entries({
  Electricity: 'electricity.png', // the drawing of the menu's tile
  'Mobile Postpaid': 'bill-mobile',
  'Broadband Postpaid': 'bill-broadband',
  'Landline Postpaid': 'bill-landline',
  DTH: 'bill-television',
  'Piped Gas': 'bill-piped-gas',
  'LPG Gas': 'bill-gas-cylinder',
  Water: 'bill-water',
  Fastag: 'bill-toll',
  Insurance: 'bill-insurance',
  'Municipal Taxes': 'bill-tax',
  'Education Fees': 'bill-education',
}).map(([name, picture], index) => ({
  CAT_MST_ID: index + 1,
  CATEGORY_NAME: name,
  CATEGORY_KEYWORD: name,
  CATEGORY_LOGO: null,
  SVG_LOGO: readFileSync(new URL(`../../pictures/${picture}.svg`, import.meta.url), 'utf8'),
}));
