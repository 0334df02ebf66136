import AxeBuilder from '@axe-core/playwright';
import { test as base, expect, type Locator, type Page } from '@playwright/test';
import { BankProbe } from './bank.ts';

export { expect };

/** Whose phone it is: bank/README.md says what each has at the bank. */
export type Whose =
  | 'asha'
  | 'new'
  | 'fresh'
  | 'inactive'
  | 'office'
  | 'maker'
  | 'checker'
  | 'family'
  | 'busy'
  | 'locked'
  | 'shop'
  | 'rich'
  | 'gita'
  | 'kiran';

interface Circumstances {
  /** Everything that an Android phone has and a browser lacks. */
  android?: true;
  location?: 'off';
  network?: 'off';
  /** The list of flows (`true`, see `openFlow`), or a bench by its name. Only for journeys in `e2e/workshop/`. */
  workshop?: true | string;
  /** With "open": the page that stands in place of the dashboard, and its parameters as JSON. */
  page?: string;
  with?: string;
}

interface Phone {
  page: Page;
  bank: BankProbe;
}

interface Fixtures {
  /** Starts the application on a phone. All phones of a test share a bank, and no other test has it. */
  phone: (whose: Whose, circumstances?: Circumstances) => Promise<Phone>;
}

export const test = base.extend<Fixtures>({
  phone: async ({ context, baseURL }, use, { testId }) => {
    const errors: Error[] = [];
    context.on('weberror', (error) => {
      // Without network a browser can't fetch what the framework loads late; a phone has it on board.
      if (!error.error().message.includes('dynamically imported module')) errors.push(error.error());
    });

    await use(async (whose, circumstances = {}) => {
      const name = `${whose}-${testId}`;
      const page = await context.newPage();
      const flags = Object.entries(circumstances).map(([flag, value]) => [flag, value === true ? '' : value]);
      await page.goto(`/?${new URLSearchParams([['phone', name], ...flags])}`);
      return { page, bank: new BankProbe(String(baseURL), name) };
    });

    expect(errors, 'errors that nothing in the application has caught').toEqual([]);
  },
});

/** From now on nothing more of the application can be fetched, as without network. What is out still comes. */
export const fetchNoMore = (page: Page): Promise<unknown> => page.route('**/*.js', (route) => route.abort());

/** Waits until the page has come to rest: its transition has ended, fonts and pictures are there. */
export async function atRest(page: Page): Promise<void> {
  // Not `waitForFunction`: it takes the promise of an async check for a yes, whatever comes of it.
  const looksStill = () =>
    page.evaluate(async () => {
      await document.fonts.ready;
      const isAtRest = () =>
        !document.querySelector('.ion-page-invisible') && // built, and not yet on its way in
        [...document.images].every((image) => image.complete) &&
        !document
          .getAnimations()
          .some(({ playState, effect }) => playState === 'running' && effect?.getTiming().iterations !== Infinity);
      // A tap takes a moment to set the next page going.
      for (let look = 0; look < 10; look++) {
        if (!isAtRest()) return false;
        await new Promise((resolve) => setTimeout(resolve, 25));
      }
      return true;
    });
  await expect.poll(looksStill, { intervals: [25] }).toBe(true);
}

/** Nothing on the screen may shut out a customer who listens to it, or who needs strong contrasts. */
export async function expectAccessible(page: Page): Promise<void> {
  await atRest(page);
  const { violations } = await new AxeBuilder({ page })
    .options({
      rules: {
        'aria-dialog-name': { enabled: true },
        'scrollable-region-focusable': { enabled: false }, // the web view lets the keyboard scroll by itself
      },
    })
    .withTags(['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'])
    .analyze();
  const found = violations.flatMap(({ id, help, nodes }) =>
    nodes
      // Ionic marks the button inside a required select with aria-required, which screen readers only ignore.
      .filter(({ html }) => !(id === 'aria-allowed-attr' && /id="ion-sel-.*aria-required="true"/.test(html)))
      .map(({ target }) => `${help}: ${target.join(' ')}`),
  );
  expect(found).toEqual([]);
}

/** The focus is back on a button that was tapped with a finger, so there is no ring around it. */
export async function expectFocusWithoutRing(control: Locator): Promise<void> {
  await expect(control).toBeFocused();
  expect(await control.evaluate((element) => element.matches(':focus-visible'))).toBe(false);
}

/** A small sign or a short word can be hit with a finger all the same. */
export async function expectRoomForFinger(control: Locator): Promise<void> {
  await atRest(control.page());
  const { width, height } = (await control.boundingBox())!;
  expect(Math.min(width, height)).toBeGreaterThanOrEqual(48);
}

/** The alert with this text lies over everything else, and has the keyboard too. */
export async function expectOnTop(page: Page, text: string): Promise<void> {
  const alert = page.locator('ion-alert', { hasText: text });
  await alert.waitFor();
  await atRest(page);
  const has = await alert.evaluate((element) => ({
    taps: element.contains(document.elementFromPoint(innerWidth / 2, innerHeight / 2)),
    focus: element.contains(document.activeElement),
  }));
  expect(has).toEqual({ taps: true, focus: true });
}

/** Keeps a picture of the screen with the test's results. */
export async function screenshot(page: Page, name: string): Promise<void> {
  await atRest(page);
  const path = test.info().outputPath(`${name}.png`);
  await page.screenshot({ path });
  await test.info().attach(name, { path, contentType: 'image/png' });
}

/** Doubles all text and leaves the boxes as they are, like the largest setting of an Android phone. */
export async function enlargeText(page: Page): Promise<void> {
  await page.addStyleTag({ content: 'html, body { text-size-adjust: 200% !important }' });
}
