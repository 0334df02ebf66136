import type { Page } from './page';

/**
 * Reads what a page cannot do without, inside the `action` that fills it:
 *
 *   protected readonly load = action(async () => {
 *     this.summary.set(await opening(this, () => this.askSummary()));
 *   });
 *
 * If that fails, the page would stay empty. So it is left for the one before, where the customer can open it again, and
 * the `action` tells him why. Where he can still do something on the page, read without this.
 */
export async function opening<T>(page: Page, work: () => Promise<T>): Promise<T> {
  try {
    return await work();
  } catch (error) {
    await page.backUnlessLeft();
    throw error;
  }
}
