/*
 * Covers what the application does from its start to the login, and when it ends: first welcome,
 * missing network, lost files, location turned off, an outdated version, several users and idle
 * time. Troubles are staged mostly with routes on the browser context, which are set before the
 * phone opens the page, since the start sends its requests at once. Many tests end at the same
 * mark, the text that asks for the PIN, because reaching it means that the start has recovered.
 */
import type { Page } from '@playwright/test';
import type { DeviceCheckReply } from '#contract';
import { plainMessages } from './support/pictures.ts';
import { logIn, LOGIN_PIN, touch, typePin } from './support/steps.ts';
import { atRest, expect, expectAccessible, expectRoomForFinger, screenshot, test } from './support/test.ts';

const welcome = (page: Page) => page.getByRole('heading', { name: 'Welcome to Mobile Banking' });
const login = (page: Page) => page.getByText('Login with your 6 digit PIN');

test('a phone that the bank has never seen is welcomed', async ({ phone }) => {
  const { page } = await phone('new');
  // The viewport is tested instead of visibility, since a slide that has been moved aside can
  // still count as visible.
  await expect(welcome(page)).toBeInViewport();
  await expectAccessible(page);
  await expectRoomForFinger(page.getByRole('button', { name: 'SKIP' }));
  await screenshot(page, 'welcome');
  await page.getByRole('button', { name: 'Next' }).tap();
  await expect(welcome(page)).not.toBeInViewport();
});

test('a registered phone asks for the PIN, and shows that its network is gone', async ({ phone, context }) => {
  const { page } = await phone('asha');
  await expect(page.getByRole('heading', { name: 'Hi, Asha' })).toBeVisible();
  await expect(login(page)).toBeVisible();

  // Runs inside the browser and looks for the picture among the resources already loaded. The
  // network may go only after that, or the picture could no longer be fetched.
  const fetched = () => performance.getEntriesByType('resource').some(({ name }) => name.includes('noInternet'));
  await expect.poll(() => page.evaluate(fetched)).toBe(true);
  await context.setOffline(true);
  const shown = page.locator('page-internet-connection empty-state img');
  // A natural width above zero means that the picture was really decoded, not just that its
  // element is there.
  await expect.poll(() => shown.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);
});

test('a login that is under way does not hide that the network is gone', async ({ phone, context }) => {
  const { page, bank } = await phone('asha');
  // The answer stays out for a minute, so the loader would still be up if the loss of the network
  // did not remove it.
  await bank.fault('/auth/local/GetLSALT', 'late', { ms: 60_000 });
  await typePin(page, LOGIN_PIN);
  const loader = page.locator('ion-loading');
  await expect(loader).toBeVisible();
  await context.setOffline(true);
  await expect(page.getByRole('button', { name: 'Refresh' })).toBeVisible();
  await expect(loader).toBeHidden();
});

test('a phone without network says so, and goes on once there is one', async ({ phone, context }) => {
  const { page, bank } = await phone('asha', { network: 'off' });
  const refresh = page.getByRole('button', { name: 'Refresh' });
  await expect(refresh).toBeVisible();
  await screenshot(page, 'no-network');
  await refresh.tap();
  await atRest(page);
  await expect(refresh).toBeVisible();
  // The refresh without network has to stay on the phone: the bank must not have been asked.
  expect(await bank.received('/auth/local/CheckDeviceNew')).toEqual([]);

  await context.setOffline(true);
  await context.setOffline(false);
  await touch(refresh);
  await expect(login(page)).toBeVisible();
});

// Without an answer the device check is aborted and the stock text appears; with one, the bank's
// own message is shown. The text is part of the title, which keeps the two titles apart.
for (const [answer, text] of [
  [undefined, 'Service unavailable, Please try after sometime.'],
  [{ code: 0, msg: 'The bank is closed.' }, 'The bank is closed.'],
] as const)
  test(`a start that loses its own files can be tried again, and reads "${text}"`, async ({ phone, context }) => {
    // Scripts are blocked only once the device check is sent, so the code that sends it has
    // loaded. The inner route is in place before the check is answered, and no later script slips
    // through.
    await context.route('**/CheckDeviceNew', async (route) => {
      await context.route('**/*.js', (file) => file.abort());
      await (answer ? route.fulfill({ json: answer }) : route.abort());
    });
    const { page } = await phone('asha');
    const start = page.locator('page-first');
    const refresh = start.getByRole('button', { name: 'Refresh' });
    await expect(refresh).toBeVisible();
    await expect(start).toContainText(text);

    // Removes both routes, so the second try reaches the bank and gets its files.
    await context.unrouteAll();
    await touch(refresh);
    await expect(login(page)).toBeVisible();
  });

test('a client with several users gets the list of them after a start that lost its files', async ({
  phone,
  context,
}) => {
  await context.route('**/Inet_Client_Check', async (route) => {
    await context.route('**/*.js', (file) => file.abort());
    await route.continue();
  });
  const { page } = await phone('family');
  const refresh = page.getByRole('button', { name: 'Refresh' });
  await expect(refresh).toBeVisible();
  await context.unrouteAll({ behavior: 'ignoreErrors' });
  await refresh.tap();
  await expect(page.getByRole('button', { name: 'Zoya Khan' })).toBeVisible();
});

test('a phone whose location is off asks to turn it on', async ({ phone }) => {
  const { page } = await phone('asha', { location: 'off' });
  const turnOn = page.getByRole('button', { name: 'Turn on' });
  await expectAccessible(page);

  // The handler must be there before the tap, because an open dialog blocks the page until it is
  // answered. It serves one dialog, so the second tap needs its own.
  page.once('dialog', (question) => question.dismiss());
  await turnOn.tap();
  await expect(turnOn).toBeVisible();

  page.once('dialog', (question) => question.accept());
  await touch(turnOn);
  await expect(login(page)).toBeVisible();
});

test('an old version is asked to update, above the login that goes on beneath', async ({ phone, context, baseURL }) => {
  // On this server address every install counts as known.
  await context.route('**/settings.json', (route) => route.fulfill({ json: { developmentUrls: [baseURL, ''] } }));
  // The genuine reply is fetched and only its version replaced, so the rest of the start runs on
  // real data.
  await context.route('**/CheckDeviceNew', async (route) => {
    const response = await route.fetch();
    const reply = (await response.json()) as DeviceCheckReply;
    reply.cursor1![0]!.PATCH_NO = '99.0.0';
    await route.fulfill({ response, json: reply });
  });
  const { page } = await phone('asha', { android: true });
  await expect(login(page)).toBeVisible();
  const update = page.getByRole('heading', { name: 'Version mismatch!' });
  await expect(update).toBeVisible();
  await expectAccessible(page);
  // The touch does nothing, but a browser goes back only after one: here at once.
  await update.evaluate((heading: HTMLElement) => {
    heading.click();
    history.back();
  });
  await expect(update).toBeHidden();
  await expect(login(page)).toBeVisible();
});

test('a client with several users can go on as another one, who sees only his own accounts', async ({
  phone,
  context,
}) => {
  const { page } = await phone('family');
  const dashboard = page.locator('page-bank-account-details');
  await page.getByRole('button', { name: 'Zoya Khan' }).tap();
  await expect(page.getByRole('heading', { name: 'Hi, Zoya Khan' })).toBeVisible();
  // A promise runs its executor at once, so goOffline is set before anything calls it; the
  // exclamation mark tells the compiler so.
  let goOffline!: () => void;
  const offline = new Promise<void>((resolve) => (goOffline = resolve));
  // The first menu request is held until the test releases it, then fails as if the network were
  // gone. With times at 1 the second login gets its menu normally.
  await context.route('**/GetBankMenu', (route) => offline.then(() => route.abort('internetdisconnected')), {
    times: 1,
  });
  await logIn(page);
  await expect(dashboard).toContainText('003011001081');

  // Without network the session starts anew. Nothing that the dashboard has lost lies above that.
  await context.setOffline(true);
  // Released only after the context is offline, so the failure reaches a dashboard whose session
  // is already being replaced.
  goOffline();
  await expect(page.getByRole('button', { name: 'Refresh' })).toBeVisible();
  await context.setOffline(false);
  await page.getByRole('button', { name: 'Khan Textiles' }).tap();
  await expect(page.getByRole('heading', { name: 'Hi, Khan Textiles' })).toBeVisible();
  await logIn(page);
  await expect(dashboard).toContainText('003022001091');
  await expect(dashboard).not.toContainText('003011001081');
});

test('an application that nobody uses any more ends', async ({ phone, context }) => {
  // The clock must be replaced before the page opens, or the application would set its timers on
  // the real one.
  await context.clock.install();
  const { page } = await phone('asha');
  await expect(login(page)).toBeVisible();
  const messages = plainMessages(page);
  await page.clock.fastForward(280_000);
  await page.getByRole('button', { name: 'Clear' }).tap();
  // The tap starts the idle time anew. After 560 seconds in all, only 280 have passed since the
  // tap, so the login still stands; 30 more make 310, and the session ends.
  await page.clock.fastForward(280_000);
  await expect(login(page)).toBeVisible();
  expect(messages).toEqual([]);
  await page.clock.fastForward(30_000);
  await expect(page.getByRole('link', { name: 'Open again' })).toBeVisible();
  expect(messages).toEqual(['Your session  has timeout ! Please login again.']);
});
