import type { CardAccountRecord } from '#contract';
import { lookUp, textOf } from '../../core/fields.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { products } from '../../core/products.ts';
import { malformed } from '../../core/refusals.ts';
import { cardSwitch } from './card-switch.ts';
import {
  cardOf,
  cardsOf,
  type DebitCard,
  getsNoCards,
  isBlocked,
  requireNotGone,
  setStatus,
} from '../../core/debit-cards.ts';
import { prepaidCards } from './prepaid.ts';

const blockFlags = { B: { status: 'LC', verb: 'block' }, U: { status: 'UL', verb: 'unblock' } } as const;

export function cards(operations: OperationTable): void {
  cardSwitch(operations);
  prepaidCards(operations);

  operations.on('/api/quandimore/Get_CardAcDetails', (_request, context) => {
    if (getsNoCards(context.customer)) return { ...rows([]), msg: 'No card facility' };
    return rows([...cardsOf(context).values()].map(cardRow));
  });

  operations.on('/api/quandimore/CardOTPRequest', (request, context) => {
    const { status, verb } = lookUp(blockFlags, textOf(request, 'Block_Flag')) ?? malformed('Block_Flag is unknown.');
    const card = cardOf(context, textOf(request, 'Account_No'));
    context.checkTransactionPin(request.TPIN);
    requireNotGone(card);
    const execute = () => {
      setStatus(card, status);
      return { RESPONSE_MESSAGE: `Your card is ${verb}ed.` };
    };
    const purpose = `your request to ${verb} the card ending in ${card.number.slice(-4)}`;
    return rows([context.bank.pending.create(context, { purpose, execute })]);
  });
}

function cardRow(card: DebitCard, index: number): CardAccountRecord {
  const { number, customer, product } = card.account;
  return {
    SR_NO: index + 1,
    ACCOUNT_NUMBER: number,
    ACCOUNT_NAME: customer!.name,
    ACCOUNT_TYPE: products[product].type,
    GL_NAME: products[product].name,
    CARD_NO: card.number,
    CARD_DET_ID: card.id,
    CARDTYPE: 'Debit',
    PRISECFLAG: 'P',
    CARD_STATUS: card.activated ? 'I' : null,
    SET_PIN_FLAG: card.hasPin ? 'Y' : null,
    DEBIT_CARD_FLAG: isBlocked(card) ? 'N' : 'Y',
  };
}
