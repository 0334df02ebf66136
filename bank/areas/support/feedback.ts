/*
 * Stores a customer's feedback and lists it with the bank's answer. As with complaints, the answer
 * is not stored: each listing works out from the time of receipt whether it is due.
 */
import { subDays } from 'date-fns';
import { textOf } from '../../core/fields.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { perCustomer } from '../../core/state.ts';
import { answeredAt, ASHA } from './service-desk.ts';

/**
 * Inclusive: 1,000 characters are kept, 1,001 are not.
 */
const LONGEST = 1000;
const ANSWER = 'Thank you. We have passed your feedback on to the people in charge.';

/** The newest first. */
const feedbackOf = perCustomer((customer, now: Date) =>
  customer.id === ASHA ? [{ received: subDays(now, 12), text: 'Please open the Laxmi Road branch at nine.' }] : [],
);

export function feedback(operations: OperationTable): void {
  operations.on('/api/quandimore/GetBankFeedbackList', (_request, context) => {
    const now = context.now();
    return rows(
      feedbackOf(context.customer, now).map(({ received, text }) => ({
        TRANSACTION_DATE: received.toISOString(),
        FEEDBACK_DESCRIPTION: text,
        FEEDBACK_SOLUTION: answeredAt(received, now) ? ANSWER : null,
      })),
    );
  });

  operations.on('/api/quandimore/SaveOtherFeedBack', (request, context) => {
    const text = textOf(request, 'Feedback_description');
    // This answer and the successful one both carry code 1, so `msg` alone tells them apart.
    if (text.length > LONGEST) return { code: 1, msg: 'Feedback can have at most 1,000 characters.' };
    const received = context.now();
    // The text goes in front, as the list is sent in stored order.
    feedbackOf(context.customer, received).unshift({ received, text });
    return { code: 1, msg: 'SUCCESS' };
  });
}
