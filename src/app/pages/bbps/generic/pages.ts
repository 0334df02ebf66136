import { later } from '../../../core/navigation/page-map';

export const bbpsGenericPages = {
  BillPaymentPage: later,
  ElectricBillPaymentPage: later,
} as const;
