// Runs the packed application as an Android web view would, through Capacitor's own bridge script. Only the Java side
// is played (java.ts). No Java runs, so this does not replace a try on a phone.
import { test as base, type BrowserContext, expect, type Page } from '@playwright/test';
import { BankProbe } from '../support/bank.ts';
import { atRest, type Whose } from '../support/test.ts';
import { answersOf, type Handset, newHandset } from './java.ts';
import { openWorld } from './world.ts';

export { expect };

const SCREEN = { width: 390, height: 844 };
/** The status bar, and the bar with Android's three buttons. */
const INSETS = { top: 32, bottom: 48 };

interface Call {
  callbackId: string;
  pluginId: string;
  methodName: string;
}

interface Circumstances extends Partial<Handset> {
  /** Opens the workshop's list after the login, for a facility that only such a flow uses. */
  workshop?: true;
}

export type AndroidPhone = Awaited<ReturnType<typeof plugIn>> & { bank: BankProbe };

interface Fixtures {
  /** An Android phone with the application installed, and registered unless the phone is `new`. Call `start()`. */
  androidPhone: (whose: Whose, circumstances?: Circumstances) => Promise<AndroidPhone>;
}

export const test = base.extend<Fixtures, { world: Awaited<ReturnType<typeof openWorld>> }>({
  world: [
    // eslint-disable-next-line no-empty-pattern -- the test runner insists on this form
    async ({}, use) => {
      const world = await openWorld();
      await use(world);
      await world.close();
    },
    { scope: 'worker' },
  ],

  androidPhone: async ({ world }, use, { testId }) => {
    const context = await world.browser.newContext({ viewport: SCREEN, hasTouch: true });
    const errors: string[] = [];
    context.on('weberror', (error) => errors.push(String(error.error())));

    await use(async (whose, { workshop, ...circumstances } = {}) => {
      world.install(workshop || process.env['ONE_BUILD'] ? 'workshop' : 'app');
      const handset = { ...newHandset(`${whose}-${testId}`), ...circumstances };
      if (whose !== 'new')
        handset.sql.exec(`CREATE TABLE database_login_table (id, name, mobile, email, slot);
          INSERT INTO database_login_table (id) VALUES ('1')`);
      const phone = await plugIn(context, handset, `https://localhost/${workshop ? '?workshop' : ''}`, errors);
      return Object.assign(phone, { bank: new BankProbe(world.probeAddress, handset.id) });
    });

    await context.close();
    expect(errors, 'errors that nothing has caught, and calls that the phone does not know').toEqual([]);
    expect(world.missing.splice(0), 'files that are not packed').toEqual([]);
  },
});

/** Connects the pages of this context to the handset. Its database and files outlive each start. */
async function plugIn(context: BrowserContext, handset: Handset, address: string, errors: string[]) {
  const java = answersOf(handset);
  const calls: { name: string; options: Record<string, unknown> }[] = [];
  let listeners: { call: Call; event: string }[] = [];
  let page: Page | undefined;

  const reply = (call: Call, result: object) =>
    page
      ?.evaluate(`androidBridge.onmessage({ data: ${JSON.stringify(JSON.stringify({ ...call, ...result }))} })`)
      .catch(() => undefined); // the application has ended

  await context.exposeFunction('toJava', async (text: string) => {
    const { options, ...call } = JSON.parse(text);
    const name = `${call.pluginId}.${call.methodName}`;
    calls.push({ name, options });
    if (call.methodName === 'addListener') return void listeners.push({ call, event: options.eventName });
    if (call.methodName === 'removeListener')
      return void (listeners = listeners.filter((one) => one.call.callbackId !== options.callbackId));
    const answer = java[name];
    if (!answer) return void errors.push(`${name} has no answer on the played phone`);
    try {
      void reply(call, { success: true, data: await answer(options), save: name.endsWith('watchPosition') });
    } catch (error) {
      const { message, code } = error as Error & { code?: string };
      void reply(call, { success: false, error: { message, code }, save: false });
    }
  });

  /** Sends a plug-in's event, and tells whether anybody listens for it. */
  async function emit(event: string, data: object = {}): Promise<boolean> {
    const told = listeners.filter((listener) => listener.event === event);
    for (const { call } of told) await reply(call, { success: true, data, save: true });
    return told.length > 0;
  }

  return Object.assign(handset, {
    /** The answers by "Plugin.method"; a journey adds those of its facility. */
    java,
    emit,
    /** The options of each call of "Plugin.method" so far. */
    called: (name: string) => calls.filter((call) => call.name === name).map(({ options }) => options),
    async start(): Promise<Page> {
      await page?.close();
      listeners = [];
      page = await context.newPage();
      const tools = await context.newCDPSession(page);
      await tools.send('Emulation.setSafeAreaInsetsOverride', { insets: INSETS });
      await page.goto(address);
      return page;
    },
    /** Android hands the key to the page only when somebody listens for it. */
    async back(): Promise<void> {
      if (await emit('backButton', { canGoBack: false }))
        await page?.evaluate(`Capacitor.triggerEvent('backbutton', 'document')`);
    },
    async networkIs(connected: boolean, connectionType: string): Promise<void> {
      handset.network = { connected, connectionType };
      await emit('networkStatusChange', handset.network);
    },
  });
}

/** No control of the page in front lies under the status bar, or under Android's buttons when scrolled to its end. */
export async function expectClearOfBars(page: Page): Promise<void> {
  await atRest(page);
  const covered = await page.evaluate(async ({ top, bottom }) => {
    const front = [...document.querySelectorAll('ion-nav > .ion-page:not(.ion-page-hidden)')].at(-1)!;
    const content = front.querySelector('ion-content')?.shadowRoot?.querySelector('.inner-scroll');
    const scroller = content ?? front.querySelector('main');
    const controls = [...front.querySelectorAll<HTMLElement>('button, a, ion-button, input')].filter(
      (control) => control.checkVisibility({ visibilityProperty: true }) && control.ariaHidden !== 'true',
    );
    const above = controls.filter((control) => control.getBoundingClientRect().top < top);
    scroller?.scrollTo(0, scroller.scrollHeight);
    const below = controls.filter((control) => control.getBoundingClientRect().bottom > innerHeight - bottom);
    return [...above, ...below].map((control) => control.ariaLabel ?? control.innerText);
  }, INSETS);
  expect(covered).toEqual([]);
}
