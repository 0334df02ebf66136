import type { CardLimits, CardManageRequest, CardStatusCode, GreenPinCardDetails, GreenPinRequest } from '#contract';
import type { Context } from '../../core/context.ts';
import { lookUp, optionalText, textOf } from '../../core/fields.ts';
import { balanceText, readAmount } from '../../core/money.ts';
import { approved, type OperationTable, type Received, rows } from '../../core/operations.ts';
import type { Customer } from '../../core/people.ts';
import { decline, malformed, refuse } from '../../core/refusals.ts';
import {
  cardOf,
  cardsOf,
  type DebitCard,
  highestLimit,
  issue,
  type Pair,
  requireNotGone,
  setStatus,
} from '../../core/debit-cards.ts';
import { handOff } from './pin-pages.ts';

type Request = Received<GreenPinRequest>;

const statusCodes: CardStatusCode[] = ['LO', 'WM', 'ST', 'NM', 'LC', 'UL'];
const flag = (on: boolean): string => (on ? 'Y' : 'N');

export function cardSwitch(operations: OperationTable): void {
  operations.on('/api/quandimore/postGP', (request, context) => {
    const [kind, keyword] = [textOf(request, 'REQKEYWORD'), textOf(request, 'Keyword')];
    if (kind === 'GCARDDET') return rows(details(keyword, request, context));
    if (kind !== 'GCARDMANAGE') malformed('REQKEYWORD is unknown.');
    if (keyword === 'ADDCUSTOMER') apply(request, context);
    else {
      const change = lookUp(changes, keyword) ?? malformed('Keyword is unknown.');
      const card = cardOf(context, textOf(request, 'New_Ac_Number'));
      if (card.token !== request.Field_1) decline('The card switch does not know this card.', '14');
      if (!card.activated && keyword !== 'ACTIVATECARD') decline('This card is not activated yet.', '78');
      if (keyword !== 'REPLACECARD') requireNotGone(card);
      change(card, request, context);
    }
    return rows([approved('Success')]);
  });

  operations.on('/api/greenPin/postToApi', (request, context) => {
    const card = cardsOf(context).get(context.account(textOf(request, 'New_Ac_Number')));
    const { cardtoken } = (request.apiData ?? {}) as { cardtoken?: unknown };
    if (!card || card.token !== cardtoken) return refuse('The card switch does not know this card.');
    const answers = {
      getcardstatus: () => ({ result: { status: card.status } }),
      getintlusage: () => ({ result: { status: flag(card.international) } }),
      getctlsusage: () => ({ cursor1: [{ status: flag(card.contactless) }] }),
      getlimit: () => ({ result: { limit: limitsOf(card) } }),
      getauthtoken: () => ({ result: handOff(context, card) }),
    };
    const answer = lookUp(answers, textOf(request, 'REQKEYWORD')) ?? malformed('REQKEYWORD is unknown.');
    return { code: 1, msg: 'SUCCESS', ...answer() };
  });
}

function details(keyword: string, request: Request, context: Context): GreenPinCardDetails[] {
  const account = context.account(textOf(request, 'New_Ac_Number'));
  const { customer } = context;
  if (keyword === 'ADDCUSTOMER') return [applicant(customer)];
  const card = cardsOf(context).get(account);
  if (!card || String(card.id) !== optionalText(request, 'Card_Det_Id')) return [];
  // The contactless and the international page ask with the same keyword; only this field tells them apart.
  const usage = request.ATM_Keyword === undefined ? card.international : card.contactless;
  return [
    {
      CARDTOKEN: card.token,
      CUSTOMERID: `SW${customer.id}`,
      CL_CUSTOMER_ID: customer.id,
      EXPIRYDATE: `${String(context.now().getFullYear() + 4).slice(2)}12`,
      DATEOFBIRTH: `${customer.birthDate}T00:00:00`,
      EMBOSSING_NAME: card.embossingName,
      CARD_NUMBER: card.number.slice(-4).padStart(16, 'X'),
      MOBILE_NUMBER: customer.mobile,
      ...(keyword === 'REPLACECARD' && { CARD_PRODUCT: 'DCLASSIC' }),
      ...(keyword === 'GETINTLUSAGE' && { USAGE: flag(usage) }),
    },
  ];
}

function applicant(customer: Customer): GreenPinCardDetails {
  const [first, ...rest] = customer.name.split(' ');
  return {
    CUSTOMER_FNAME: first ?? null,
    CUSTOMER_MNAME: null,
    CUSTOMER_LNAME: rest.join(' '),
    ADDRESS_1: customer.address,
    CITY: customer.city,
    STATE: null,
    COUNTRY: 'India',
    PIN_CODE: Number(customer.pincode),
    MOBILE_NO: customer.mobile,
    PHONE_1: null,
    EMAIL: customer.email,
    DOB: customer.birthDate,
    CARD_TYPE: 'Classic Debit Card',
  };
}

function apply(request: Request, context: Context): void {
  const account = context.account(textOf(request, 'New_Ac_Number'));
  if (textOf(request, 'cl_customerid') !== context.customer.id) decline('The account is not this customer’s.', '57');
  if (cardsOf(context).has(account)) decline('This account has a card already.', '94');
  issue(context, account, textOf(request, 'Field_5').toUpperCase());
}

type Change = (card: DebitCard, request: Request, context: Context) => void;

const changes: Record<Exclude<CardManageRequest['Keyword'], 'ADDCUSTOMER'>, Change> = {
  ACTIVATECARD(card) {
    if (card.activated) decline('This card is activated already.', '94');
    card.activated = true;
  },
  CHANGECARDSTATUS(card, { Field_2 }) {
    setStatus(card, statusCodes.find((code) => code === Field_2) ?? malformed('Field_2 is no status.'));
  },
  REPLACECARD(card, request, context) {
    textOf(request, 'Field_2');
    issue(context, card.account, card.embossingName);
  },
  UPDATELIMIT(card, request) {
    card.limits = {
      transaction: amounts(request.Number_1, request.Number_2, request.Number_3),
      dayCount: { cash: count(request.Number_4), pos: count(request.Number_6) },
      day: amounts(request.Number_5, request.Number_7, request.Number_8),
      month: amounts(request.Number_9, request.Number_10, request.Number_11),
    };
  },
  UPDATEINTLUSAGE(card, request) {
    card.international = textOf(request, 'Field_3') === 'Y';
  },
  UPDATECTLSUSAGE(card, request) {
    card.contactless = textOf(request, 'Field_3') === 'Y';
  },
};

function amounts(...sent: [cash: unknown, pos: unknown, total: unknown]): Pair {
  const [cash, pos, total] = sent.map(readAmount);
  if (cash === undefined || pos === undefined) return decline('Please enter every limit.', '13');
  if (Math.max(cash, pos) > highestLimit) decline('A limit can not be above Rs. 2,00,000.', '61');
  if (total !== cash + pos) decline('The total of the limits is wrong.', '13');
  return { cash, pos };
}

const count = (sent: unknown): number =>
  Number.isInteger(sent) && Number(sent) >= 0 ? Number(sent) : decline('A number of uses must be whole.', '13');

function limitsOf({ limits }: DebitCard): CardLimits {
  const sent = ({ cash, pos }: Pair) => ({
    CashWithdrawalAmount: balanceText(cash),
    POSPurchaseAmount: balanceText(pos),
  });
  return {
    pertrxnlimit: sent(limits.transaction),
    perdaylimit: {
      ...sent(limits.day),
      CashWithdrawalCount: limits.dayCount.cash,
      POSPurchaseCount: limits.dayCount.pos,
    },
    monthlylimit: sent(limits.month),
  };
}
