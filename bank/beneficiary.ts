import type { BeneficiaryRecord } from '#contract';
import { toRupees } from './core/money.ts';
import { type OperationTable, optionalText, rows } from './core/operations.ts';
import type { Payee } from './core/people.ts';

const pageSize = 200;

export function beneficiary(operations: OperationTable): void {
  operations.on('/api/quandimore/Bene_List', (request, { customer }) => {
    const type = optionalText(request, 'Bene_Type_Flag');
    const after = Number(optionalText(request, 'Bene_Confirm_Flag').split('|')[1]) || 0;
    const all = type !== 'S' && type !== 'O';
    const asked = customer.payees.filter((payee) => payee.id > after && (all || payee.type === type));
    return rows(asked.slice(0, pageSize).map(payeeRow));
  });
}

const payeeRow = (payee: Payee): BeneficiaryRecord => ({
  BENE_MST_ID: payee.id,
  BENE_NAME: payee.name,
  BENE_NICKNAME: payee.nickname,
  BENE_ACCOUNT_NUMBER: payee.accountNumber,
  BENE_MOBNO: payee.mobile,
  BENE_ADDRESS: payee.address,
  BENE_PINCODE: payee.pincode,
  BENE_RELATION: payee.relation,
  BENE_TYPE_FLAG: payee.type,
  IFSC_CODE: payee.ifsc,
  BANK_NAME: payee.bankName,
  BANK_BRANCH_NAME: payee.branchName,
  MAX_TRAN_LIMIT: toRupees(payee.limit),
  NEXT_FETCH_ID: payee.id,
});
