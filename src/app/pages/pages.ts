import { controlPages } from '../controls/pages';
import { benches } from '../root';
import { accountsPages } from './accounts/pages';
import { authPages } from './auth/pages';
import { bbpsDorePages } from './bbps/dore/pages';
import { bbpsGenericPages } from './bbps/generic/pages';
import { bbpsYesPages } from './bbps/yes/pages';
import { beneficiaryPages } from './beneficiary/pages';
import { busBookingPages } from './bus/booking/pages';
import { busSearchPages } from './bus/search/pages';
import { cardsPages } from './cards/pages';
import { chequePages } from './cheque/pages';
import { collectionPages } from './collection/pages';
import { creditReportPages } from './credit-report/pages';
import { depositLoanPages } from './deposit-loan/pages';
import { homePages } from './home/pages';
import { impsPages } from './imps/pages';
import { kycPages } from './kyc/pages';
import { profilePages } from './profile/pages';
import { rechargePages } from './recharge/pages';
import { settingsPages } from './settings/pages';
import { startPages } from './start/pages';
import { supportPages } from './support/pages';
import { transferPages } from './transfer/pages';
import { upiQrPages } from './upi-qr/pages';

/** Every page of the application by its name. A page loads when it is first opened. */
export const pages = {
  ...accountsPages,
  ...authPages,
  ...bbpsDorePages,
  ...bbpsGenericPages,
  ...bbpsYesPages,
  ...beneficiaryPages,
  ...busBookingPages,
  ...busSearchPages,
  ...cardsPages,
  ...chequePages,
  ...collectionPages,
  ...controlPages,
  ...creditReportPages,
  ...depositLoanPages,
  ...homePages,
  ...impsPages,
  ...kycPages,
  ...profilePages,
  ...rechargePages,
  ...settingsPages,
  ...startPages,
  ...supportPages,
  ...transferPages,
  ...upiQrPages,
  ...benches,
} as const;
