import type { LoginInfoRecord } from '#contract';
import { BankError } from '../../core/server/bank-error';
import { showPage } from '../../core/testing/show-page';
import { SideMenuPage } from './side-menu.page';

const login = (kind: string): Partial<LoginInfoRecord> => {
  const [CORPORATE_FLAG, ADMINUSER = 'N', SUPERUSER = 'N'] = kind as unknown as ['I' | 'C', string, string];
  return { CORPORATE_FLAG, ADMINUSER, SUPERUSER, CLIENT_NAME: 'Asha' };
};
const balances = (balance: number | null, total: number | null = null) => ({
  '/api/quandimore/GetBal': { result: balance },
  '/api/quandimore/GetTotBalance': { result: total },
});
const pathsOf = (asked: [path: string, ...unknown[]][]) => asked.map(([path]) => path.split('/').at(-1));

describe("the merchant's side menu", () => {
  it.each([
    ['I', 'Asha', ['StatementPage', 'BalTransferPage', 'StateChartPage'], ['GetBal']],
    ['CNN', '', ['StatementPage', 'StateChartPage'], ['GetBal']],
    ['CYN', '', ['StatementPage', 'StateChartPage', 'BalTransferPage', 'CorporateSummaryPage'], ['GetBal', 'GetTotBalance']], // prettier-ignore
    ['CNY', '', ['StatementPage', 'StateChartPage', 'ClientSummaryPage'], ['GetBal', 'GetTotBalance']],
  ])('greets %s as "%s", leads to %o and asks for %o', async (kind, shop, pages, requests) => {
    const { element, opened, asked, tap, read } = await showPage(SideMenuPage, {
      login: login(kind),
      bank: balances(1250.5, 7000),
    });
    expect(element.querySelector('h1')!.textContent!.trim()).toBe(shop);
    expect(asked).toEqual([]);
    expect(read()).not.toContain('₹'); // nobody has asked for his balance yet
    element.querySelectorAll<HTMLElement>('.tiles button').forEach((link) => link.click());
    expect(opened.map(([page]) => page)).toEqual(pages);

    await tap('Refresh Balance');
    expect(pathsOf(asked)).toEqual(requests);
    expect(read()).toContain('₹1,250.50');
    expect(read().includes('Total Balance : ₹7,000.00')).toBe(requests.length > 1);
  });

  it('shows nothing collected as zero, and keeps what the session knew', async () => {
    const { session, tap, read } = await showPage(SideMenuPage, { login: login('CYN'), bank: balances(null) });
    session.UserBalance = '12.00';
    await tap('Refresh Balance');
    expect(read()).toContain('Balance : ₹0.00 Total Balance : ₹0.00');
    expect(session.UserBalance).toBe('12.00');
  });

  it.each([
    ['answers', balances(0, 5750), 'Balance : ₹0.00 Total Balance : ₹5,750.00'],
    ['is lost', { '/api/quandimore/GetBal': new BankError('Lost.', false) }, 'Balance : Total Balance :'],
  ])('does not show the money from before a transfer when the new reading %s', async (_, later, shown) => {
    const bank = balances(1250, 7000);
    const { page, session, tap, read, settled } = await showPage(SideMenuPage, { login: login('CYN'), bank });
    await tap('Refresh Balance');
    await settled();
    Object.assign(bank, later);
    session.noteDebit();
    page.ionViewWillEnter();
    await settled();
    expect(read()).toContain(shown);
    expect(read()).not.toMatch(/1,250|7,000/);
  });

  it('asks for no total after a refusal', async () => {
    const bank = { ...balances(5), '/api/quandimore/GetBal': { msg: 'Not now' } };
    const { asked, alerts, tap } = await showPage(SideMenuPage, { login: login('CYN'), bank });
    await tap('Refresh Balance');
    expect([pathsOf(asked), alerts]).toEqual([['GetBal'], ['Not now']]);
  });

  it.each([
    ['Y', 1],
    ['N', 8],
  ] as const)('opens and closes the settings with CBS "%s"', async (CBS, entries) => {
    const { element, opened, tap, read } = await showPage(SideMenuPage, { login: login('I'), CBS });
    expect(element.querySelectorAll('.menu > button')).toHaveLength(entries);
    await tap('Settings');
    expect(read()).toContain('Set Finger Print Device');
    await tap('Settings');
    expect(read()).not.toContain('Set Finger Print Device');
    expect(opened).toEqual([]);
  });
});
