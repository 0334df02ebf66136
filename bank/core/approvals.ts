import { isDeepStrictEqual } from 'node:util';
import type { BankOtpRow } from '#contract';
import type { Context } from './context.ts';
import type { Customer } from './people.ts';
import { decline, refuse } from './refusals.ts';

/** A request that one user of a company enters and another approves or rejects. */
export interface ApprovalPlan {
  /** The kind of request: "FUND_NEFT". */
  code: string;
  title: string;
  /** What it is about: an amount, an account, a payee. */
  value: string;
  /** What the approver reads before he decides, by its caption. */
  details: Record<string, string>;
  /**
   * Carries it out in the name of the one who has confirmed it. After a `decline('…')` in it everything is as it was,
   * and it goes on waiting.
   */
  execute: (by: Context, reference: string) => void;
  /** Forgets it, when it has been rejected. */
  drop?: () => void;
}

/** An order that the customer confirms with an OTP; in a company the checker does. */
export interface ConfirmedPlan extends ApprovalPlan {
  /** Its name in the bank's messages. */
  noun: 'transfer' | 'request';
  /** The bank's words when it has been carried out; a function where they name something that is made only then. */
  done: string | (() => string);
  /** In place of "00", where the bank can not say yet that it went well. */
  doneCode?: string | undefined;
}

export interface Approval extends ApprovalPlan {
  id: number;
  customer: Customer;
  at: Date;
  /** Tells whoever has asked for it how it ended. */
  tell: (text: string) => void;
}

/** What waits for the approval of a second user. */
export class Approvals {
  readonly #waiting = new Map<number, Approval>();
  #last = 4200;

  /** Asks for the OTP, after which it is carried out. What a company's maker asks for waits for the checker instead. */
  request(context: Context, plan: ConfirmedPlan): BankOtpRow {
    const { title, value, noun, done, doneCode = '00', execute } = plan;
    if (context.user.role === 'maker') {
      this.add(context, plan);
      return decline(`Your ${noun} is saved and waits for approval.`, '09');
    }
    return context.bank.pending.create(context, {
      purpose: `${title}, ${value}`,
      execute: (reference) => {
        execute(context, reference);
        return { RESPONSE_CODE: doneCode, RESPONSE_MESSAGE: typeof done === 'string' ? done : done() };
      },
    });
  }

  /** What the user may decide on, the oldest first: nothing, unless he approves for a company. */
  for({ user }: Context): Approval[] {
    return user.role === 'checker' ? this.#of(user.customer) : [];
  }

  find(context: Context, code: string, id: string): Approval {
    const found = this.for(context).find((approval) => approval.code === code && String(approval.id) === id);
    return found ?? refuse('This request does not wait for your approval any more.');
  }

  approve(context: Context, { code, id, title, value, tell }: Approval, reference: string): void {
    this.find(context, code, String(id)).execute(context, reference);
    this.#waiting.delete(id);
    tell(`Approved: ${title}, ${value}.`);
  }

  reject(context: Context, { code, id, title, value, tell, drop }: Approval, reason: string): void {
    this.find(context, code, String(id));
    this.#waiting.delete(id);
    drop?.();
    tell(`Rejected: ${title}, ${value}. Reason: ${reason}`);
  }

  add(context: Context, plan: ApprovalPlan): void {
    const same = this.#of(context.customer).some(
      ({ code, details }) => code === plan.code && isDeepStrictEqual(details, plan.details),
    );
    if (same) decline('The same request waits for approval already.', '94');
    const tell = (text: string): void => context.sms(text);
    const id = ++this.#last;
    this.#waiting.set(id, { ...plan, id, customer: context.customer, at: context.now(), tell });
  }

  #of(customer: Customer): Approval[] {
    return [...this.#waiting.values()].filter((approval) => approval.customer === customer);
  }
}
