import type { CustomerInfoRow } from '#contract';
import { clientAccountsOf } from '../../core/client-accounts.ts';
import { keepProfile } from '../../core/client-profiles.ts';
import type { Context } from '../../core/context.ts';
import { dateText, readDate, sameDay } from '../../core/dates.ts';
import { homeBranch } from '../../core/directory.ts';
import { lookUp, optionalText, textOf } from '../../core/fields.ts';
import { done, type OperationTable, type Received, rows } from '../../core/operations.ts';
import { bankOtpPurposes } from '../../core/otp-purposes.ts';
import { type Client, type Customer, newClient, type User } from '../../core/people.ts';
import { chosenPin, Pin } from '../../core/pin.ts';
import { products } from '../../core/products.ts';
import { decline, malformed, refuse } from '../../core/refusals.ts';
import { userOf } from '../../core/seed/seed.ts';
import { perPhone } from '../../core/state.ts';

const registering = (mobile: string): string => `registering ${mobile} on this phone`;
const activating = (client: Client): string => `the key of ${client.name}`;

const validFor = 3;

/** How far a phone has come with its registration. */
interface Progress {
  /** The PIN that was chosen for a number whose OTP was right. */
  signUp?: { mobile: string; pin: Pin };
  /** Who was found at the bank by account number and birth date, and confirmed it with an OTP. */
  confirmed?: { mobile: string; user: User; account: string };
}
const progressOf = perPhone((): Progress => ({}));

export function registration(operations: OperationTable): void {
  operations.onBeforeLogin('/api/quandimore/Client_Exist', (request, context) => {
    const mobile = textOf(request, 'Mobile_Number');
    checkNumber(context, mobile);
    const client = context.bank.clientOfLogin(mobile);
    return { ...done, result: client ? `${client.id}-Y` : '0-N' };
  });

  operations.onBeforeLogin('/auth/local/otpForRegister', (request, context) => {
    const mobile = textOf(request, 'mobileno');
    const { client } = context.phone;
    const activates = client && !client.active;
    if (activates && client.loginId !== mobile)
      refuse('This is not the mobile number that the bank has noted for you.');
    if (!activates) checkNumber(context, mobile);
    if (request.KeyFlag !== 'Y') {
      // On a registered phone one more user is activated, who gets his OTP at once.
      if (!client?.active || !optionalText(request, 'CORPORATE_FLAG')) return done;
      const { id, minutes } = context.bank.otps.send(context, { purpose: registering(mobile), minutes: validFor });
      return { ...done, po_OTPExpDur: minutes, Pi_OTP_Det_ID: id };
    }

    if (!activates || !client.activationKey || optionalText(request, 'Insti_Sub_Mst_Id') !== client.officeCode)
      return refuse('The bank does not know this office code.');
    const { id, minutes } = context.bank.otps.send(context, {
      purpose: activating(client),
      code: client.activationKey,
    });
    return { ...done, po_OTPExpDur: minutes, Pi_OTP_Det_ID: id };
  });

  operations.onBeforeLogin('/api/quandimore/getBankOTP', (request, context) => {
    const mobile = textOf(request, 'login_user_id');
    const purpose = purposeOf(textOf(request, 'Flag'));
    if (!purpose) checkNumber(context, mobile);
    else if (context.client.loginId !== mobile)
      return decline('This is not the mobile number with which you are registered.');

    const otp = context.bank.otps.send(context, { purpose: purpose ?? registering(mobile), minutes: validFor });
    return {
      ...rows([
        {
          RESPONSE_CODE: '00',
          RESPONSE_MESSAGE: 'An OTP has been sent to your mobile number.',
          SMS_AUTOREAD_FLAG: 'Y', // the bank's wish: it does not know whether the phone can read
        },
      ]),
      po_OTPExpDur: otp.minutes,
      Po_Otp_Det_ID: otp.id,
    };
  });

  operations.onBeforeLogin('/auth/local/signUp', (request, context) => {
    const mobile = provenNumber(request, context);
    progressOf(context.phone).signUp = { mobile, pin: new Pin(chosenPin(request, 'Mpin')) };
    return done;
  });

  operations.onBeforeLogin('/api/quandimore/RegOTPProcess', (request, context) => {
    const mobile = textOf(request, 'Mobile_No');
    const account = textOf(request, 'CBS_AcNo');
    const customer = matchingCustomer(context, { account, mobile, birthDate: request.DOB });
    const loggedIn = context.access === 'login';
    if (loggedIn && Number(request.Customer_ID) && optionalText(request, 'Customer_ID') !== customer.id)
      decline('This customer ID does not belong to the account.');
    const client = context.bank.clientOfLogin(mobile);
    const user = client?.users.find((known) => known.customer === customer) ?? userOf(customer);
    // A phone that is registered already names its client: it adds one more user.
    const links = context.access !== 'first' && Number(request.Client_Mst_Id) > 0 ? context.client : undefined;
    const row = context.bank.pending.create(context, {
      kind: 'registration',
      purpose: `${links ? 'linking' : 'registering'} the account of ${customer.name}`,
      execute: () => {
        progressOf(context.phone).confirmed = { mobile, user, account };
        if (links) link(links, user);
        // Who also acts for a company has a user of both kinds, and chooses one.
        const company = client?.users.find((known) => known.customer.kind === 'C')?.customer;
        if (loggedIn && company && customer.kind === 'I')
          return { INET_CORP_ID: company.id, INET_USER_ID: user.id, CORPORATE_FLAG: 'B' };
        return { INET_CORP_ID: user.corpId, INET_USER_ID: user.id, CORPORATE_FLAG: customer.kind };
      },
    });
    return rows([{ ...row, CBS_CUSTOMER_ID: customer.id }]);
  });

  operations.onBeforeLogin('/api/quandimore/Customer_Info', (_request, context) =>
    rows([customerRow(context, confirmedUser(context).customer)]),
  );

  operations.onBeforeLogin('/auth/local/addClient', (request, context) => {
    if (context.access === 'login') {
      const reply = keepProfile(request, context);
      if (request.Cbs_Customer_Id && reply.status === 'RNF') linkConfirmed(context);
      return reply;
    }
    const { phone, bank } = context;
    const mobile = textOf(request, 'login_user_id');
    if (phone.client?.loginId === mobile) return { ...done, status: 'RNF' }; // asked again after a lost answer
    const { signUp } = progressOf(context.phone);
    const user = confirmedUser(context, mobile);
    if (signUp?.mobile !== mobile || bank.clientOfLogin(mobile)) return refuse('Please start the registration again.');

    phone.client = newClient(user, {
      id: bank.newClientId(),
      loginId: mobile,
      loginPin: signUp.pin,
      transactionPin: new Pin(),
    });
    bank.addClient(phone.client);
    return { ...done, status: 'RNF' };
  });

  operations.onBeforeLogin('/api/quandimore/Client_Update', (_request, context) => {
    linkConfirmed(context);
    return done;
  });

  operations.onBeforeLogin('/auth/local/SaveRegister', (request, context) => {
    const mobile = provenNumber(request, context);
    const client = context.bank.clientOfLogin(mobile) ?? refuse('Please start the registration again.');
    const { phone, bank } = context;
    if (phone.client !== client && !client.users.includes(confirmedUser(context, mobile)))
      refuse('Please start the registration again.');
    if (!client.active && client.activationKey) bank.otps.proof(context, activating(client), client.activationKey);

    client.loginPin.set(chosenPin(request, 'Mpin'));
    client.active = true;
    phone.client = client;
    return done;
  });

  operations.onBeforeLogin('/auth/local/DeactiveClient', (_request, context) => {
    if (context.access === 'first') refuse('SE');
    context.phone.client = undefined;
    Object.assign(progressOf(context.phone), { signUp: undefined, confirmed: undefined });
    return done;
  });
}

const purposeOf = (flag: string): string | undefined => {
  if (flag === 'S' || flag === 'MR') return undefined;
  return lookUp(bankOtpPurposes, flag) ?? malformed(`The bank sends no OTP for the flag ${flag}.`);
};

/** Whether this phone may be registered for the number. A new phone may take over a client, who has changed his phone. */
function checkNumber({ bank, phone }: Context, mobile: string): void {
  const client = bank.clientOfLogin(mobile);
  if (client && phone.client && client !== phone.client) refuse('This phone is registered with another mobile number.');
  if (client?.closed) refuse('Your account with this application is closed. Please ask your branch.');
  if (!client && !bank.customerOfMobile(mobile))
    refuse('The bank does not know this mobile number. Please ask your branch.');
}

/** The number for which an OTP has been verified on this phone. */
function provenNumber(request: Received<{ login_user_id: string; otp?: string }>, context: Context): string {
  const mobile = textOf(request, 'login_user_id');
  context.bank.otps.proof(context, registering(mobile), optionalText(request, 'otp'));
  return mobile;
}

/** The customer to whom all three belong; otherwise nobody learns which of them is wrong. */
function matchingCustomer(
  { bank }: Context,
  { account, mobile, birthDate }: { account: string; mobile: string; birthDate: unknown },
): Customer {
  const customer = bank.account(account)?.customer;
  const born = readDate(birthDate);
  const users = bank.clientOfLogin(mobile)?.users ?? [];
  const known = customer && (customer.mobile === mobile || users.some((user) => user.customer === customer));
  if (!known || !born || !sameDay(born, readDate(customer.birthDate)!))
    return decline('Account number, mobile number and date of birth do not match.');
  return customer;
}

function confirmedUser(context: Context, mobile?: string): User {
  const { confirmed } = progressOf(context.phone);
  if (!confirmed || (mobile && confirmed.mobile !== mobile)) return refuse('Please confirm your account first.');
  return confirmed.user;
}

/** Gives the client the user whom he has confirmed, and lists the account among his bank accounts. */
function linkConfirmed(context: Context): void {
  link(context.client, confirmedUser(context));
  clientAccountsOf(context).link(context.bank.account(progressOf(context.phone).confirmed!.account)!);
}

function link(client: Client, user: User): void {
  if (!client.users.some(({ customer }) => customer === user.customer)) client.users.push(user);
}

function customerRow({ bank }: Context, customer: Customer): CustomerInfoRow {
  const [first = '', ...others] = customer.name.split(' ');
  const account = bank.ledger.accountsOf(customer)[0];
  return {
    CLIENT_FNAME: first,
    CLIENT_LNAME: others.join(' '),
    CLIENT_NAME: customer.name,
    ACNAME: customer.name,
    ...(account && { ACNO: account.number, ACTYPE: products[account.product].type }),
    IFSCCODE: homeBranch.ifsc,
    ADDRESS_1: customer.address,
    CITY_NAME: customer.city,
    PIN_CODE: customer.pincode,
    EMAIL_ID: customer.email,
    DATE_OF_BIRTH: dateText(readDate(customer.birthDate)!),
    MOBILE_NO: customer.mobile,
  };
}
