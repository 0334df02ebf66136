import type { PdRow, PrepaidCardAccountRow, PrepaidCardInfoRow } from '#contract';
import { homeBranch } from '../../core/directory.ts';
import { lookUp, textOf } from '../../core/fields.ts';
import { panOf } from '../../core/id-register.ts';
import { balanceText } from '../../core/money.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { malformed } from '../../core/refusals.ts';
import { type PrepaidCard, prepaidCardOf, prepaidCardsOf, requireMerchant, vendor } from './prepaid-cards.ts';
import { topup, topupSteps } from './topup.ts';

export function prepaidCards(operations: OperationTable): void {
  topup(operations);

  operations.on('/api/topupcard/PD_REQUEST', (request, context) => {
    if (request.KEYWORD === 'GETPDAC') return rows(prepaidCardsOf(context).map(accountRow));
    if (request.KEYWORD === 'GETPDSET') return rows([vendor]);
    const step = lookUp(topupSteps, textOf(request, 'KEYWORD')) ?? malformed('KEYWORD is unknown.');
    return rows<PdRow>(step(request, context));
  });

  operations.on('/api/topupcard/CardRequest', (request, context) => {
    requireMerchant(request);
    const card = prepaidCardOf(context, textOf(request, 'Account_Number'), textOf(request, 'CardNumber'));
    const answer = (row: PrepaidCardInfoRow = {}) => ({ code: 1, msg: 'Success', data: [{ RespCode: '00', ...row }] });
    switch (request.KEYWORD) {
      case 'CardBlock':
      case 'CardUnblock':
        card.blocked = request.KEYWORD === 'CardBlock';
        return answer();
      case 'AcStatement ':
        if (!/^(0[1-9]|1[0-2])\d{4}$/.test(textOf(request, 'MonthYear'))) malformed('MonthYear is no month.');
        return answer(infoRow(card));
      case 'CardInfoEnquiry':
        return answer(infoRow(card));
      default:
        return malformed('KEYWORD is unknown.');
    }
  });
}

const accountRow = ({ account, number }: PrepaidCard): PrepaidCardAccountRow => ({
  ACCOUNT_NUMBER: account.number,
  SUBACNO: 1,
  ACCOUNT_NAME: account.customer!.name,
  AVAIL_BAL: balanceText(account.balance),
  BRANCHNAME: homeBranch.name,
  CARD_NUMBER: number,
});

const infoRow = ({ account, balance }: PrepaidCard): PrepaidCardInfoRow => ({
  LedgerBalAmt: balanceText(balance),
  AvailableBalAmt: balanceText(balance),
  AadhaarName: account.customer!.name.toUpperCase(),
  HoldAmount: 0,
  CustomerPANNO: panOf(account.customer!),
  KYCStatus: 'Full KYC',
});
