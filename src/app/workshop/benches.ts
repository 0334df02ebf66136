import { platform } from '../device/platform';

const opener = () => import('./opener.page').then((m) => m.OpenerBench);

/**
 * Pages on which things are tried that no other page shows (yet). `?workshop=debit` puts one in the place of a page
 * of the application; plain `?workshop` lists the flows that no control opens.
 */
const pages: Record<string, object> = {
  '': {
    BankAccountDetailsPage: () => import('./flows.page').then((m) => m.FlowsBench),
    SettlementBench: () => import('./settlement.page').then((m) => m.SettlementBench),
  },
  debit: { FirstPage: () => import('./debit.page').then((m) => m.DebitBench) },
  before: { HomePage: opener, NewLoginPage: opener },
  open: { BankAccountDetailsPage: opener },
  lists: { BankAccountDetailsPage: () => import('./lists.page').then((m) => m.ListsBench) },
};

export const benches = pages[platform.flag('workshop') ?? 'none'] ?? {};
