import type { BankOtpRow } from '#contract';
import { type ChannelName, channels, chargeOf } from './channels.ts';
import type { Context } from './context.ts';
import { sameDay } from './dates.ts';
import type { Forwarded } from './forwarded.ts';
import type { Account } from './ledger.ts';
import { amountText, type Paise } from './money.ts';
import { outcomeOf } from './outcomes.ts';
import type { Customer } from './people.ts';
import { decline } from './refusals.ts';

/** What a customer orders: from which account, over which channel, to whom. */
export interface TransferOrder {
  /** The code under which the application asks for it again: "FUND_NEFT". */
  code: string;
  /** In place of `code` among the last transactions. */
  listedAs?: string;
  channel: ChannelName;
  /** In place of the channel's charge. */
  charge?: Paise;
  from: Account;
  /** The payee's account, or for other banks the clearing account; transit where a sponsor bank is still to be asked. */
  to: Account;
  payee: { name: string; accountNumber: string; ifsc: string; limit?: Paise };
  amount: Paise;
  remark: string;
}

export interface Transfer extends TransferOrder {
  customer: Customer;
  at: Date;
  /** The retrieval reference number of the request. */
  reference: string;
  /** Of a transfer that goes through transit. */
  item?: Forwarded;
}

const titles: Record<ChannelName, string> = {
  OWN: 'Transfer between own accounts',
  OTHER: 'Transfer within the bank',
  NEFT: 'NEFT transfer',
  RTGS: 'RTGS transfer',
  IMPS: 'IMPS transfer',
  UPI: 'UPI payment',
};

const costOf = ({ charge, channel, amount }: TransferOrder): Paise => charge ?? chargeOf(channels[channel], amount);

/** The transfers that customers have ordered in the application. Limits and "last transactions" come from here. */
export class Transfers {
  readonly #made: Transfer[] = [];

  /** The customer's transfers, the latest one first. */
  of(customer: Customer): Transfer[] {
    return this.#made.filter((transfer) => transfer.customer === customer).reverse();
  }

  /** What the customer may still send over a channel today. */
  left(context: Context, channel: ChannelName): { transfers: number; amount: Paise } {
    const { perDay } = channels[channel];
    const today = this.of(context.customer).filter(
      (made) => made.channel === channel && sameDay(made.at, context.now()),
    );
    return {
      transfers: Math.max(0, perDay.transfers - today.length),
      amount: Math.max(0, perDay.amount - today.reduce((sum, { amount }) => sum + amount, 0)),
    };
  }

  /** Declines what the bank would not carry out: more than the limits allow, or than there is. */
  check(context: Context, order: TransferOrder): void {
    const { channel, from, to, payee, amount } = order;
    const left = this.left(context, channel);
    if (from === to) decline('The debit and the credit account are the same.', '13');
    if (to === context.bank.ledger.own.transit) context.bank.forwarded.checkPayer(context);
    if (left.transfers === 0) decline('You have made all transfers of this kind that are allowed today.', '65');
    if (amount > left.amount) decline(`You can send ${amountText(left.amount)} more of this kind today.`, '61');
    if (amount + costOf(order) > from.balance) decline('There is not enough money in this account.', '51');
    if (payee.limit && amount > payee.limit) decline(`The limit for this payee is ${amountText(payee.limit)}.`, '61');
  }

  request(context: Context, order: TransferOrder): BankOtpRow {
    this.check(context, order);
    const { code, channel, from, to, payee, amount, remark } = order;
    const isPending = to === context.bank.ledger.own.clearing && outcomeOf(payee.accountNumber) === 'pending';
    return context.bank.approvals.request(context, {
      code,
      title: titles[channel],
      value: `${amountText(amount)} to ${payee.name}`,
      details: {
        'Debit Account Number': from.number,
        'Beneficiary Name': payee.name,
        'Beneficiary Account': payee.accountNumber,
        'IFSC Code': payee.ifsc,
        Amount: amountText(amount),
        Remark: remark,
      },
      noun: 'transfer',
      done: isPending ? 'Your transaction is pending at the other bank.' : 'Amount transferred.',
      doneCode: isPending ? '09' : undefined,
      execute: (by, reference) => this.make(by, order, reference),
    });
  }

  /** Moves the money and takes the charge. */
  make(context: Context, order: TransferOrder, reference: string): void {
    this.check(context, order);
    const { channel, from, to, payee, amount, remark } = order;
    const { ledger, forwarded } = context.bank;
    const debit = {
      from,
      amount,
      charge: costOf(order),
      reference,
      narration: [channel, payee.name.toUpperCase(), remark].filter(Boolean).join('-'),
    };
    const item = to === ledger.own.transit ? forwarded.open(context, debit) : undefined;
    if (!item) ledger.transfer({ ...debit, to });
    this.#made.push({ ...order, item, customer: context.customer, at: context.now(), reference });
  }
}
