import type { LoginInfoRecord } from '#contract';
import { dateText, timeText } from './core/dates.ts';
import { identity, toByteArray } from './core/identity.ts';
import { type OperationTable, optionalText, textOf } from './core/operations.ts';
import { type Client, type User, vpaOf } from './core/people.ts';
import { refuse } from './core/refusals.ts';

export function auth(operations: OperationTable): void {
  operations.on('/auth/local/GetLSALT', (request, context) => {
    const { client, phone } = context;
    const { loginPin } = client;
    if (!client.active) refuse('Please Activate Your Account');
    if (loginPin.locked) refuse('Your login is locked. Please unlock it.');
    if (!loginPin.matches(textOf(request, 'login_pass')))
      refuse(loginPin.locked ? 'Wrong PIN. Your login is locked now.' : `Wrong PIN. Tries left: ${loginPin.triesLeft}`);
    if (client.loggedInElsewhere) refuse('User Already Login...!!!!');

    const userId = optionalText(request, 'Inet_User_Id');
    const user = userId ? client.users.find(({ id }) => id === userId) : client.users[0];
    if (!user) return refuse('This user is not linked to your phone.');
    const { token } = phone.logIn(client, user);
    const record = loginRecord({ client, origin: context.origin, now: context.now() }, user);
    client.lastLogin = context.now();
    return { code: 1, msg: 'SUCCESS', po_approvalflag: 'Y', token, cursor2: [record] };
  });

  operations.on('/auth/local/UserLogout', (_request, { client }) => {
    client.loggedInElsewhere = false;
    return { code: 1, msg: 'You have been logged out on the other device. Please log in now.' };
  });
}

/** What the application keeps about the client for the time of the login. */
function loginRecord(
  { client, origin, now }: { client: Client; origin: string; now: Date },
  user: User,
): LoginInfoRecord {
  const { customer } = user;
  const lastLogin = client.lastLogin ?? now;
  return {
    CLIENT_MST_ID: client.id,
    LOGIN_USER_ID: client.loginId,
    CLIENT_NAME: user.name,
    CLIENT_FIRST_NAME: user.name.split(' ', 1)[0]!,
    CLIENT_PHOTO: toByteArray(client.photo) ?? null,
    CLIENT_LANGUAGE: client.language,
    CORPORATE_FLAG: customer.kind,
    INSTI_SUB_MST_ID: identity.branchId,
    INSTI_MST_ID: 1,
    EMAILID: customer.email,
    KYC_FLAG: 'Y',
    AGELIMIT: 18,
    LOGIN_DATE: dateText(lastLogin),
    LOGIN_TIME: timeText(lastLogin).slice(0, 5),
    ADMINUSER: user.role === 'checker' ? 'Y' : 'N',
    SUPERUSER: 'N',
    MOBILE_BANK_TRAN_FLAG: 'T',
    MOBILE_SHORT_ICON: '',
    BANK_REG_MST_ID: identity.registrationId,
    BANKNAME: identity.name,
    BANK_ADDRESS: identity.address,
    BANKFULLLOGO: identity.logo ?? null,
    WEBSITE_URL: origin,
    SECRET_KEY: identity.secretKey,
    CBS_CUSTOMER_ID: customer.id,
    WORKING_DATE: dateText(now),
    INET_CORP_ID: user.corpId,
    INET_USER_ID: user.id,
    INET_CORPORATE_FLAG: customer.kind,
    BBPS_FLAG: 'Y',
    BBPS_SET_MST_ID: 2,
    BBPS_SHORT_CODE: 'SLVN',
    BBPS_USER_ID: 'SLVN0001',
    BBPS_PAY_METHOD: 'Account~UPI',
    KAVU_APP_FLAG: 'Y',
    ...(client.merchant && {
      VPA: vpaOf(client),
      VPA_MAINTAIN_BY_FLAG: 'B',
      MERCHANT_NAME: customer.name,
      BUSINESS_DETAILS: 'Groceries',
      CITY_NAME: customer.city,
      TERMINAL_ID: `T${client.id}`,
    }),
  };
}
