import { later } from '../../core/navigation/page-map';

export const bbpsPages = {
  BillPaymentPage: later,
  ElectricBillPaymentPage: later,
} as const;
