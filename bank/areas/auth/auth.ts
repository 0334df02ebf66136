import type { LoginInfoRecord } from '#contract';
import type { Context } from '../../core/context.ts';
import { dateText, readDate, sameDay, timeText } from '../../core/dates.ts';
import { identity, toByteArray } from '../../core/identity.ts';
import { optionalText, textOf } from '../../core/fields.ts';
import type { OperationTable } from '../../core/operations.ts';
import { merchantOf } from '../../core/merchants.ts';
import { done } from '../../core/operations.ts';
import { bankOtpPurposes } from '../../core/otp-purposes.ts';
import type { Client, User } from '../../core/people.ts';
import { chosenPin, type Pin } from '../../core/pin.ts';
import { refuse } from '../../core/refusals.ts';
import { perPhone } from '../../core/state.ts';

/** Who has typed the right account number and birth date on a phone, and when. */
const identified = perPhone((): { client?: Client; at: number } => ({ at: 0 }));
const identifiedFor = 30 * 60_000;

export function auth(operations: OperationTable): void {
  operations.onBeforeLogin('/auth/local/GetLSALT', (request, context) => {
    const { client, phone } = context;
    const { loginPin } = client;
    if (!client.active) refuse('Please Activate Your Account');
    checkLoginPin(loginPin, textOf(request, 'login_pass'));
    if (client.loggedInElsewhere) refuse('User Already Login...!!!!');

    const userId = optionalText(request, 'Inet_User_Id');
    const user = userId ? client.users.find(({ id }) => id === userId) : client.users[0];
    if (!user) return refuse('This user is not linked to your phone.');
    const { token } = phone.logIn(client, user);
    const record = loginRecord({ client, origin: context.origin, now: context.now() }, user);
    client.lastLogin = context.now();
    return { ...done, po_approvalflag: 'Y', token, cursor2: [record] };
  });

  operations.onBeforeLogin('/auth/local/UserLogout', (_request, { client }) => {
    client.loggedInElsewhere = false;
    return { code: 1, msg: 'You have been logged out on the other device. Please log in now.' };
  });

  // A PIN that was forgotten or locked. Only the data and the mobile number of the phone's own client will do: the
  // new PIN is his.

  operations.onBeforeLogin('/api/quandimore/Verify_Customer_Data', (request, context) => {
    const { bank, client, phone } = context;
    const customer = bank.account(textOf(request, 'New_Ac_Number'))?.customer;
    const born = readDate(request.Date_Of_Birth);
    const matches =
      client.loginId === textOf(request, 'Mobile_Number') &&
      client.users.some((user) => user.customer === customer) &&
      born &&
      sameDay(born, readDate(customer?.birthDate)!);
    if (matches) Object.assign(identified(phone), { client, at: context.now().getTime() });
    return { ...done, Po_Error: matches ? null : 'These details do not match what the bank has noted for you.' };
  });

  operations.onBeforeLogin('/auth/local/ForgetPassword', (request, context) => {
    const pin = chosenPin(request, 'new_password');
    requireIdentified(context);
    context.bank.otps.proof(context, bankOtpPurposes.FL, textOf(request, 'otp'));
    context.client.loginPin.set(pin);
    return done;
  });

  operations.onBeforeLogin('/auth/local/userUnlock', (request, context) => {
    const { loginPin, transactionPin } = context.client;
    const pin = request.Flag === 'T' ? transactionPin : loginPin;
    if (pin === loginPin) requireIdentified(context);
    context.bank.otps.proof(context, bankOtpPurposes.U, textOf(request, 'otp'));
    pin.unlock();
    return done;
  });

  // A PIN that is known

  operations.on('/auth/local/passwordChange', (request, context) => {
    const { loginPin } = context.session.client;
    const pin = chosenPin(request, 'new_password');
    context.bank.otps.proof(context, bankOtpPurposes.L, textOf(request, 'otp'));
    const old = textOf(request, 'oldPassword');
    checkLoginPin(loginPin, old);
    if (pin === old) return { ...done, Po_Error: 'The new PIN must differ from your present one.' };
    loginPin.set(pin);
    return done;
  });
}

/** The OTP alone would let in whoever has found the phone. */
function requireIdentified(context: Context): void {
  const { client, at } = identified(context.phone);
  if (client !== context.client || context.now().getTime() - at > identifiedFor)
    refuse('Please enter your account number and date of birth first.');
}

function checkLoginPin(pin: Pin, typed: string): void {
  if (pin.locked) refuse('Your login is locked. Please unlock it.');
  if (!pin.matches(typed))
    refuse(pin.locked ? 'Wrong PIN. Your login is locked now.' : `Wrong PIN. Tries left: ${pin.triesLeft}`);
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
    CLIENT_PHOTO: toByteArray(user.photo) ?? null,
    CLIENT_LANGUAGE: client.language,
    CORPORATE_FLAG: customer.kind,
    INSTI_SUB_MST_ID: identity.branchId,
    INSTI_MST_ID: 1,
    EMAILID: customer.email,
    KYC_FLAG: client.merchant && client.kind === 'I' ? 'N' : 'Y',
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
    BANK_LOGO: identity.logo ?? null,
    WEBSITE_URL: origin,
    SECRET_KEY: identity.secretKey,
    CBS_CUSTOMER_ID: customer.id,
    WORKING_DATE: dateText(now),
    WORKING_TIME: timeText(now),
    INET_CORP_ID: user.corpId,
    INET_USER_ID: user.id,
    INET_CORPORATE_FLAG: customer.kind,
    BBPS_FLAG: 'Y',
    BBPS_SET_MST_ID: client.billSet,
    BBPS_NODAL_AC_NO: '003990000001',
    KAVUSUBAGEID: identity.subAgentId,
    BBPS_SHORT_CODE: 'SLVN',
    BBPS_USER_ID: 'SLVN0001',
    BBPS_PAY_METHOD: 'Account~UPI',
    KAVU_APP_FLAG: client.withoutKavu ? 'N' : 'Y',
    ...((customer.kind === 'C' || client.merchant) && { BUSINESS_DETAILS: customer.name }),
    VPA_MAINTAIN_BY_FLAG: merchantOf(client).flag,
    ...(client.merchant && {
      VPA: merchantOf(client).addresses[0]!.vpa,
      CHRG_BARE_BY_CUST: merchantOf(client).payerBears ? 'Y' : 'N',
      MERCHANT_NAME: customer.name,
      CITY_NAME: customer.city,
      TERMINAL_ID: `T${client.id}`,
    }),
  };
}
