/*
 * Answers the product lists by keyword and registers the area's four other parts on the same
 * table. The lists are put together once, when the module loads, and a keyword outside them is
 * answered as malformed.
 */
import { lookUp, textOf } from '../../core/fields.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { malformed } from '../../core/refusals.ts';
import { closing } from './closing.ts';
import { loanApplications } from './loan-applications.ts';
import { loans, loanTypes } from './loans.ts';
import { depositProducts, opening } from './opening.ts';

const productLists = { FDGL: depositProducts('fixed'), RDGL: depositProducts('recurring'), LOANAPLIGL: loanTypes };

export function depositLoan(operations: OperationTable): void {
  operations.on('/api/quandimore/GetGlListForAcPpen', (request) =>
    rows(lookUp(productLists, textOf(request, 'Keyword')) ?? malformed('Keyword is unknown.')),
  );
  for (const part of [opening, closing, loans, loanApplications]) part(operations);
}
