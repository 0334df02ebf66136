import { atRest, expect, expectAccessible, screenshot, test } from './support/test.ts';
import { logIn, readMessage, select, tap, typePin } from './support/steps.ts';

const loading = [
  '/api/quandimore/Profile_Info',
  '/api/quandimore/GetBankMenu',
  '/api/quandimore/Get_LoginTriger',
  '/api/quandimore/Get_Account',
  '/api/quandimore/Get_Bbps_Category',
] as const;

test('a customer sees all accounts, hides the balances, and comes back to them without waiting', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  const home = page.locator('page-bank-account-details');
  const cards = home.locator('account-card');
  await expect(home.getByRole('heading', { name: 'Hi, Asha' })).toBeVisible();
  await expect(cards).toHaveCount(6);
  await expect(cards.first()).toContainText('₹ 184250.75');
  await expectAccessible(page);
  await screenshot(page, 'dashboard');

  await cards.first().getByRole('button', { name: 'Hide balance' }).click();
  for (const card of await cards.all()) await expect(card).toContainText('₹ ****');

  await home.getByRole('button', { name: 'Fund Transfer' }).click();
  const transfers = page.locator('page-sub-menu');
  await expect(transfers.getByRole('heading', { name: 'Intra Bank' })).toBeVisible();
  await expectAccessible(page);
  await transfers.getByRole('button', { name: 'IMPS Services' }).click();
  await expect(page.locator('page-mini-sub-menu').getByRole('button', { name: 'Quick IMPS' })).toBeVisible();
  await page.goBack();
  await page.goBack();
  await expect(transfers).toBeHidden();
  await expect(cards.first()).toContainText('₹ ****');
  for (const operation of loading) expect(await bank.received(operation), operation).toHaveLength(1);
});

test('answers that the customer can do without never come, and no page waits for them', async ({ phone }) => {
  const { page } = await phone('asha');
  await page.route(/(Profile_Info|Get_LoginTriger|Get_Bbps_Category|Get_Tran_Limit)$/, () => undefined);
  await logIn(page);
  await tap(page, 'Fund Transfer');
  await tap(page, 'NEFT');
  await expect(page.locator('page-TestBankTransfer')).toContainText('₹184,250.75');
  await expect(page.locator('.loading-layer')).toHaveCount(0);
});

test('a look-up that fails late says so on the dashboard, and speaks into no other page', async ({ phone }) => {
  const { page } = await phone('asha');
  let fail!: () => void;
  const late = new Promise<void>((resolve) => (fail = resolve));
  await page.route(/(Get_LoginTriger|Get_Bbps_Category)$/, async (route) => {
    if (route.request().url().endsWith('Get_LoginTriger')) await late;
    await route.fulfill({ status: 504 });
  });
  await logIn(page);
  await readMessage(page, 'Service unavailable');
  await tap(page, 'Fund Transfer');
  await tap(page, 'NEFT');
  await expect(page.locator('page-TestBankTransfer')).toContainText('₹184,250.75');
  const answered = page.waitForResponse('**/Get_LoginTriger');
  fail();
  await answered;
  await atRest(page);
  await expect(page.locator('ion-alert')).toHaveCount(0);
});

test('a merchant finds his code, however late the bank names his addresses, and only his code waits', async ({
  phone,
}) => {
  const { page } = await phone('shop');
  let answer!: () => void;
  const late = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/Get_LoginTriger', (route) => late.then(() => route.continue()));
  await logIn(page);
  await tap(page, 'Fund Transfer');
  await expect(page.locator('page-sub-menu')).toContainText('NEFT');
  await atRest(page);
  await page.goBack();
  await tap(page, 'My QR');
  await expect(page.getByRole('status', { name: 'Loading' })).toBeVisible();
  answer();
  const code = page.locator('page-merchant-qr');
  await expect(code).toContainText('Pay To - Shanti Stores');
  await expect(code.getByRole('button', { name: 'Generate QR' })).toHaveCount(0);
});

test('the statement is always that of the card on which it was tapped', async ({ phone }) => {
  const { page } = await phone('asha');
  await logIn(page);
  const statement = page.locator('accountStatementsDetails');
  const openStatement = async (account: string) => {
    const card = page.locator('account-card', { hasText: account });
    await card.getByRole('button', { name: 'Account Statement' }).click();
    await expect(statement).toContainText(account);
    await expect(statement.locator('li')).toHaveCount(10); // while it loads, Back only closes the loading layer
    await atRest(page);
    await page.goBack();
    await expect(statement).toHaveCount(0);
  };
  await openStatement('003021001011');
  await openStatement('003011001011');

  // Every list of accounts leaves its first one in hand.
  await page.getByRole('button', { name: 'Deposit A/c' }).click();
  await expect(page.locator('balances-card').first()).toBeVisible();
  await atRest(page);
  await page.goBack();
  await openStatement('003011001011');
});

test('a phone that is never idle shows everything too', async ({ phone, context }) => {
  await context.addInitScript(() => {
    const work = (ms: number) => {
      for (const end = performance.now() + ms; performance.now() < end;);
    };
    const frames = () => {
      work(18);
      requestAnimationFrame(frames);
    };
    frames();
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => {
      work(4);
      port2.postMessage(undefined);
    };
    port2.postMessage(undefined);
  });
  const { page } = await phone('asha');
  await expect(page.getByRole('button', { name: 'Forgot Password' })).toBeVisible();
  await logIn(page);
  await expect(page.getByRole('button', { name: 'Fund Transfer' })).toBeVisible();
  await tap(page, 'Loan Application');
  await expect(page.getByRole('heading', { name: 'WITNESS DETAILS' })).toBeVisible();
  await tap(page, 'Back');
  await tap(page, 'Standing Instruction');
  await select(page, 'Transfer Day', '31');
});

test('a mouse pulls the accounts aside, as a finger does', async ({ phone }) => {
  const { page } = await phone('asha');
  await logIn(page);
  const cards = page.locator('account-card');
  await cards.first().getByRole('button', { name: 'Account Statement' }).hover();
  await page.mouse.down();
  await page.mouse.move(0, 200, { steps: 5 });
  await page.mouse.up();
  await expect(cards.nth(1)).toBeInViewport({ ratio: 0.95 });
  await expect(page.locator('accountStatementsDetails')).toHaveCount(0);
});

test('what fails leaves the rest of the dashboard working', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await bank.reply('/api/quandimore/Get_Account', { code: 0, msg: 'The accounts rest until 7 pm.' });
  await bank.reply('/api/quandimore/Profile_Info', { code: 1, msg: 'SUCCESS', cursor1: [] });
  await bank.reply('/api/quandimore/Get_LoginTriger', { code: 1, msg: 'SUCCESS', cursor1: [] });
  await logIn(page);
  await readMessage(page, 'The accounts rest until 7 pm.');
  await expect(page.locator('account-card')).toHaveCount(0);
  await page.getByRole('button', { name: 'Fund Transfer' }).click();
  await expect(page.locator('page-sub-menu')).toBeVisible();
});

test('a bank that answers nothing after the login is told about once', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  for (const operation of loading) await bank.fault(operation, 'lostBefore');
  await logIn(page);
  await readMessage(page, 'Service unavailable');
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await expect(page.getByRole('heading', { name: 'Hi, Asha' })).toBeVisible();
});

test('the picture opens the settings, and the logout ends the session', async ({ phone }) => {
  const { page } = await phone('asha');
  const stored = () =>
    page.evaluate(() => Object.keys(localStorage).filter((key) => /userProfilePic|T_Balance/.test(key)));
  await page.evaluate(() => {
    const name = new URLSearchParams(location.search).get('phone');
    localStorage.setItem(`${name}/T_Balance`, '7000.00'); // as an earlier version did
  });
  await page.reload();
  await logIn(page);
  await page.getByRole('button', { name: 'Menu' }).click();
  const menu = page.locator('page-banksidemenu');
  await expect(menu.getByRole('heading', { name: 'Asha Kulkarni' })).toBeVisible();
  expect(await stored()).toEqual([]);
  await expectAccessible(page);
  await screenshot(page, 'side menu');

  await menu.getByRole('button', { name: 'Close' }).click();
  await expect(menu).toBeHidden();
  await page.getByRole('button', { name: 'Menu' }).click();
  await menu.getByRole('button', { name: 'Logout' }).dblclick();
  await page.getByRole('button', { name: 'No', exact: true }).click();
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await menu.getByRole('button', { name: 'Logout' }).click();
  await page.getByRole('button', { name: 'Yes', exact: true }).click();
  await page.waitForURL(/closed\.html/);
  await page.goBack();
  await typePin(page, '1'); // the PIN is asked for again
});
