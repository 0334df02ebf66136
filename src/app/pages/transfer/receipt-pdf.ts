/*
 * Turns a receipt into a pdfmake definition: payer and payee side by side, and below them a table
 * of captions and values. What screen and paper share comes from the Receipt; the rest is read
 * from the raw transfer. The data and previous arguments must therefore be the same ones from
 * which receiptOf made the receipt.
 */
import type { TDocumentDefinitions } from 'pdfmake/interfaces';
import { advice, captionTable } from '../../core/documents/advice';
import { documentStyles } from '../../core/documents/styles';
import { FreshTransfer, isHistory, PreviousPageData, Receipt, TransferData } from './receipt';

/** The receipt on one page. Its texts are English in every language. */
export function receiptPdf(
  receipt: Receipt,
  data: TransferData,
  previous: PreviousPageData,
  logo?: string,
): TDocumentDefinitions {
  const [from, to] = parties(receipt, data, previous);
  // Just one of history and fresh is set, and the page name alone decides which, hence the cast
  // below.
  const history = isHistory(data, previous) ? data : undefined;
  const fresh = history ? undefined : (data as FreshTransfer);
  // A row marked true is dropped when it has no value, so a transfer without an RRN shows no RRN
  // line; the others stay even when blank. The status reads '-' for a fresh transfer that
  // succeeded, and gives the message for a past or a failed one.
  const rows: [caption: string, value: unknown, optional?: true][] = [
    ['Transaction Ref. No. :-', history?.TRAN_REFERANCE_NO, true],
    ['Transaction Amount :-', receipt.Tran_Amount],
    ['Transaction Date :-', receipt.currentDate],
    ['Transaction Time :-', receipt.currentTime],
    ['Remark :-', history?.REMARKS ?? fresh?.pgO?.Tran_Remark],
    ['RRN No. :-', history?.RRN_NO, true],
    ['UTR No. :-', history?.UTR_NO, true],
    ['Transaction Status :-', (history || !receipt.succeeded ? receipt.MainDispMsg : '') || '-'],
    ['Reject Reason :-', fresh?.rejectReason],
  ];
  // The styles come after the spread and so replace any that advice returns; only the size and
  // lower margin of the title differ from the common ones.
  return {
    ...advice({
      logo,
      title: receipt.title,
      content: [
        {
          columns: [
            { text: 'From Account :-', style: 'caption' },
            { text: 'To Account :-', style: 'caption' },
          ],
        },
        { columns: [{ stack: from }, { stack: to }] },
        { text: ' ', marginBottom: 10 },
        captionTable(
          rows.filter(([, value, optional]) => !optional || value).map(([caption, value]) => [caption, value]),
        ),
      ],
    }),
    styles: { title: { ...documentStyles['title'], fontSize: 14, marginBottom: 10 } },
  };
}

/** The lines of payer and payee. */
function parties(receipt: Receipt, data: TransferData, previous: PreviousPageData): [from: string[], to: string[]] {
  if (isHistory(data, previous))
    return [
      [data.AC_NAME || '-', data.DEBIT_AC_NUMBER],
      [data.BENEFICIARY_NAME || '-', data.BENEFICIARY_AC_NUMBER || '-', data.BENE_IFSC || '-'],
    ];
  // Without account details the payer shrinks to the number on the receipt, and account fills the
  // other three lines with blanks.
  const { fromAccDetails: from = { ACCOUNT_NUMBER: receipt.fromAccount }, toAccDetails: to, pageName } = previous;
  const account = ({ ACCOUNT_NAME, ACCOUNT_NUMBER, BRANCH_NAME, IFSC_CODE }: typeof from) =>
    [ACCOUNT_NAME, ACCOUNT_NUMBER, BRANCH_NAME, IFSC_CODE].map((line) => line ?? '');
  // Without payee details the receipt's own text is the only line, which for a UPI payment is the
  // nickname, such as ravi@upi.
  if (!to) return [account(from), [receipt.toAccount]];
  if (pageName === 'Own') return [account(from), account(to)];
  const payee = [to.BENE_NAME, to.BENE_ACCOUNT_NUMBER, to.BANK_BRANCH_NAME, to.IFSC_CODE];
  return [account(from), payee.map((line) => line ?? '')];
}
