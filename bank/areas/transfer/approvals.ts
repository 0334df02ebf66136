/*
 * Lets a second person list, inspect and decide what waits for approval. Deciding does not act at
 * once: it creates a pending request whose `execute` approves or rejects the item once that
 * request is authorised. The waiting items themselves are kept by `context.bank.approvals`, which
 * takes the context in each call and so knows who is asking.
 */
import { format } from 'date-fns';
import { isoMidnight } from '../../core/dates.ts';
import { optionalText, textOf } from '../../core/fields.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { malformed } from '../../core/refusals.ts';

/** How the core banking system files a decision. */
const marks = { REQMODE: 26, TRANCODE: 200 };

export function approvals(operations: OperationTable): void {
  operations.on('/api/quandimore/Get_PendingApproval', (_request, context) =>
    rows(
      context.bank.approvals.for(context).map(({ id, code, title, value, at }) => ({
        REMARK: title,
        AUTH_VALUE: value,
        TRANSACTION_DATE: isoMidnight(at),
        TRANSACTION_TIME: format(at, 'hh:mm:ss a'),
        SHORT_CODE: code,
        REF_MST_ID: id,
        ...marks,
      })),
    ),
  );

  operations.on('/api/quandimore/getApprovalDetails', (request, context) => {
    // An item is found by its code and id together. This operation calls the code Short_Name,
    // while the deciding one calls it Short_Code.
    const { details } = context.bank.approvals.find(context, textOf(request, 'Short_Name'), textOf(request, 'Ref_ID'));
    // Each property of the details becomes a row: its name is the caption, its value the data.
    return rows(Object.entries(details).map(([CAPTION_NAME, CAPTION_DATA]) => ({ CAPTION_NAME, CAPTION_DATA })));
  });

  operations.on('/api/quandimore/Pending_Auth_OTP', (request, context) => {
    const { approvals, pending } = context.bank;
    // Looked up before the PIN is checked, so an item that does not wait for this user is refused
    // first.
    const approval = approvals.find(context, textOf(request, 'Short_Code'), textOf(request, 'Referance_ID'));
    context.checkTransactionPin(request.TPIN);
    const decision = textOf(request, 'Accept_Reject');
    const reason = optionalText(request, 'rejectReason');
    if (decision !== 'Y' && decision !== 'R') return malformed('Accept_Reject is unknown.');
    // The reason is demanded here, before an OTP is sent, because `execute` hands it on when the
    // item is rejected.
    if (decision === 'R' && !reason) return malformed('A rejection needs a reason.');
    const { title, value } = approval;
    return rows([
      pending.create(context, {
        purpose: `${decision === 'Y' ? 'approving' : 'rejecting'}: ${title}, ${value}`,
        decision,
        // Runs later, on authorisation, with the item and decision as they were found now.
        // Somebody may have decided the item in between; the second of two approvals is then
        // refused. Only an approval needs the reference, only a rejection the reason.
        execute: (reference) => {
          if (decision === 'Y') approvals.approve(context, approval, reference);
          else approvals.reject(context, approval, reason);
          return { RESPONSE_MESSAGE: `Success-The request has been ${decision === 'Y' ? 'approved' : 'rejected'}.` };
        },
      }),
    ]);
  });
}
