import type { Flow } from './flow';
import { bbpsFlows } from './flows/bbps';
import { busFlows } from './flows/bus';
import { cardsFlows } from './flows/cards';
import { chequeFlows } from './flows/cheque';
import { collectionFlows } from './flows/collection';
import { creditReportFlows } from './flows/credit-report';
import { depositLoanFlows } from './flows/deposit-loan';
import { homeFlows } from './flows/home';
import { impsFlows } from './flows/imps';
import { kycFlows } from './flows/kyc';
import { profileFlows } from './flows/profile';
import { rechargeFlows } from './flows/recharge';
import { settingsFlows } from './flows/settings';
import { transferFlows } from './flows/transfer';
import { upiQrFlows } from './flows/upi-qr';

/** The flows that no control opens. */
export const flows: Flow[] = [
  ...bbpsFlows,
  ...busFlows,
  ...cardsFlows,
  ...chequeFlows,
  ...collectionFlows,
  ...creditReportFlows,
  ...depositLoanFlows,
  ...homeFlows,
  ...impsFlows,
  ...kycFlows,
  ...profileFlows,
  ...rechargeFlows,
  ...settingsFlows,
  ...transferFlows,
  ...upiQrFlows,
];
