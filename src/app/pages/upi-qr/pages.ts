import { later } from '../../core/navigation/page-map';

export const upiQrPages = {
  QRPage: later,
  UpiTranPage: later,
  UpiQrPage: later,
  FixedQrPage: later,
} as const;
