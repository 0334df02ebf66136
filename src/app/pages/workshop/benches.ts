import { platform } from '../../device/platform';

/**
 * Pages on which things are tried that no other page shows (yet). `?workshop=debit` puts one in the place of a page
 * of the application.
 */
const pages: Record<string, object> = {
  debit: { FirstPage: () => import('./debit.page').then((m) => m.DebitBench) },
  open: { BankAccountDetailsPage: () => import('./opener.page').then((m) => m.OpenerBench) },
  lists: { BankAccountDetailsPage: () => import('./lists.page').then((m) => m.ListsBench) },
};

export const benches = pages[platform.flag('workshop') ?? ''] ?? {};
