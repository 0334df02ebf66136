import { later } from '../../core/navigation/page-map';

export const impsPages = {
  ImpsPage: later,
  ImpsEntryPage: later,
  ImpsP2pPage: later,
  MmidGenerationPage: later,
  QuickPayPage: later,
  CompositePayPage: later,
  CompositeUpiPage: later,
} as const;
