import { platform } from '../../device/platform';

/**
 * Pages on which building blocks are tried before, or without, the pages that use them: `?workshop=debit` opens one
 * in place of the first page.
 */
const pages: Record<string, () => Promise<unknown>> = {
  debit: () => import('./debit.page').then((m) => m.DebitBench),
};

const bench = pages[platform.flag('workshop') ?? ''];
export const benches: object = bench ? { FirstPage: bench } : {};
