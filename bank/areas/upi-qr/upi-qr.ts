import { endOfDay } from 'date-fns';
import { type Collection, collectionsOf } from '../../core/collections.ts';
import { dateText, readDate } from '../../core/dates.ts';
import { optionalText, textOf } from '../../core/fields.ts';
import { chargesOn, slabs } from '../../core/merchants.ts';
import { balanceText, readAmount, rupees, toRupees } from '../../core/money.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { breakDown, malformed } from '../../core/refusals.ts';
import { regularPayers } from '../../core/seed/collections.ts';
import { applications } from './applications.ts';
import { chain, statusWords } from './chain.ts';

export function upiQr(operations: OperationTable): void {
  applications(operations);
  chain(operations);

  operations.on('/api/quandimore/GetMDRamount', (request) => {
    const amount = readAmount(request.Amount) ?? malformed('Amount is not an amount.');
    if (!readDate(request.Trandate)) malformed('Trandate is not a date.');
    if (amount === rupees(94)) breakDown();
    const { mdr, gst } = chargesOn(amount);
    const result = ['N', toRupees(amount), '', toRupees(mdr), '', '', '', toRupees(gst), toRupees(mdr + gst)].join('~');
    return { code: 1, msg: 'SUCCESS', result };
  });

  operations.on('/api/quandimore/ChargesSlab', (request) => {
    if (textOf(request, 'keyword') !== 'CHARGESLABM~1') return rows([]);
    return rows(
      slabs.map(({ upTo, rate }, at) => ({
        FROM_AMOUNT: toRupees((slabs[at - 1]?.upTo ?? 0) + 1),
        UPTO_AMOUNT: toRupees(upTo),
        MDR_RATE: rate,
      })),
    );
  });

  // The saved payers are those who have paid before.
  operations.on('/api/quandimore/BeneficiaryData', (_request, context) => {
    const known = new Set(collectionsOf(context).all.map(({ payer }) => payer?.vpa));
    const saved = regularPayers.filter(({ vpa }) => known.has(vpa));
    return rows(saved.map(({ vpa, name }) => ({ VPA_ADDRESS: vpa, ACCOUNT_NAME: name })));
  });

  operations.on('/api/quandimore/UPIStatus', (request, context) => {
    const from = readDate(request.fromdate) ?? malformed('fromdate is not a date.');
    const to = endOfDay(readDate(request.uptodate) ?? malformed('uptodate is not a date.'));
    const listed = collectionsOf(context).all.filter(({ address, at }) => address && from <= at && at <= to);
    return rows(
      listed.toReversed().map((collection) => ({
        FLAG: collection.state === 'paid' ? 'Y' : 'N',
        PAYER_VA: collection.payer?.vpa ?? null,
        RESPONSE: statusWords[collection.state].status,
        TRAN_DATE: collection.at.toISOString(),
        TRANSAMT: toRupees(collection.amount),
        MERCHANT_TRAN_ID: collection.id,
      })),
    );
  });

  operations.on('/api/quandimore/VpaTransaction', (request, context) => {
    const address = optionalText(request, 'VPA');
    const received = collectionsOf(context).all.filter((collection) => collection.address === address);
    return rows(received.slice(-100).toReversed().map(transactionRow));
  });
}

const transactionRow = ({ payer, amount, at, state, rrn }: Collection) => ({
  PAYERNAME: payer?.name ?? null,
  PAYERAMOUNT: balanceText(amount),
  TRANSACTION_DATE: dateText(at),
  TXNSTATUS: statusWords[state].status,
  TRANSACTION_ID: rrn,
  REQ_RES_FLAG: state === 'open' ? 'REQ' : 'RES',
});
