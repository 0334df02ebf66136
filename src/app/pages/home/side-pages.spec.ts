import type { ClientDetailsRecord } from '#contract';
import { showPage } from '../../core/testing/show-page';
import { BankSideMenuPage } from './bank-side-menu.page';
import { ContactUsPage } from './contact-us.page';
import { MoreCategoryPage } from './more-category.page';
import { MyCardPage } from './my-card.page';
import { RequestPage } from './request.page';
import { UserProfilePage } from './user-profile.page';

it.each([
  [MyCardPage, 'Topup card', 'CardDashboardPage'],
  [MyCardPage, 'Temporary Blocked', 'AtmcardPage'],
  [RequestPage, 'ChequeBook Request', 'ChqBookReqPage'],
  [RequestPage, 'Stop Payment Request', 'StopPayReqPage'],
])('%o leads by "%s" to %s', async (hub, picture, page) => {
  const { tap, opened, asked } = await showPage<MyCardPage | RequestPage>(hub);
  await tap(picture);
  expect([opened, asked]).toEqual([[[page]], []]);
});

it('the side menu tells the last login', async () => {
  const { read } = await showPage(BankSideMenuPage, { login: { LOGIN_DATE: '05/Mar/2024', LOGIN_TIME: '10:15' } });
  expect(read()).toContain('Last Login 05-03-2024,10:15');
});

it.each([
  [1, ['dizad_azuv.png'], 1],
  ['2', ['Dore_logo.png'], 1],
  [undefined, [], 0],
])("with the sponsor's set %s the bill categories show the logo %o", async (BBPS_SET_MST_ID, logo, tiles) => {
  const drawing = '<svg xmlns="http://www.w3.org/2000/svg" onload="alert(1)"/>';
  const water = { CAT_MST_ID: 8, CATEGORY_NAME: 'Water', CATEGORY_KEYWORD: 'W', CATEGORY_LOGO: '', SVG_LOGO: drawing };
  const { page, element, tap } = await showPage(MoreCategoryPage, {
    login: { BBPS_SET_MST_ID: BBPS_SET_MST_ID as number },
    session: { doreBBPSCategoryList: [water] },
  });
  const pictures = [...element.querySelectorAll('img')].map((image) => image.src.split('/imgs/').at(-1)!);
  expect(pictures.filter((picture) => /logo|azuv/.test(picture))).toEqual(logo);
  // The bank's drawing is a picture, never a part of the page.
  expect(element.querySelector('[onload]')).toBeNull();
  expect(pictures.filter((picture) => picture.startsWith('data:image/svg+xml,'))).toHaveLength(tiles);
  const close = vi.spyOn(page, 'close').mockReturnValue();
  if (tiles) await tap('Water');
  expect(close.mock.calls).toEqual(tiles ? [[{ data: water }]] : []);
});

describe('the contact page', () => {
  const contactPage = (...cursor1: object[]) =>
    showPage(ContactUsPage, { bank: { '/api/quandimore/getContactus': { cursor1 } } });

  it('shows what there is, and no links where there is nothing', async () => {
    const { element, alerts } = await contactPage({ ADDRESS_1: '1 Main Road||Pune', PHONE_1: 20244, EMAILID_1: 'a@b.example' }); // prettier-ignore
    expect([...element.querySelectorAll('p')].map((line) => line.textContent)).toEqual(['1 Main Road', '', 'Pune']);
    const links = [...element.querySelectorAll('a')].map((link) => link.getAttribute('href'));
    expect(links).toEqual(['tel: 20244', 'mailto:a@b.example', null, null, null, null]);
    expect(alerts).toEqual([]);
  });

  it('makes a heading only of the exact company line', async () => {
    const { element } = await contactPage({ ADDRESS_1: 'Tromk Softlabs Pvt Ltd |Tromk Softlabs Pvt Ltd' });
    expect(element.querySelectorAll('h2')).toHaveLength(3); // with the two groups
    expect(element.querySelectorAll('p')).toHaveLength(1);
  });
});

describe('the profile', () => {
  const client: ClientDetailsRecord = {
    CLIENT_NAME: 'Asha Kulkarni',
    CORPORATE_FLAG: 'I',
    DATE_OF_BIRTH: '1988-03-14',
    ADDRESS_1: '25 Station Road',
    PIN_CODE: 411005,
  };
  const profile = (cursor1: ClientDetailsRecord[], more = {}) =>
    showPage(UserProfilePage, { bank: { '/api/quandimore/GetClientDetails': { cursor1 } }, ...more });

  it('shows each row, all with the first birth date', async () => {
    const { read } = await profile([client, { ...client, CLIENT_NAME: 'second', DATE_OF_BIRTH: '1990-01-01' }]);
    expect(read()).toContain('Asha Kulkarni 14-03-1988 second 14-03-1988');
    expect(read()).toContain('25 Station Road ,,411005');
  });

  it('says why it is empty', async () => {
    const bank = { '/api/quandimore/GetClientDetails': { msg: 'Core system down' } };
    expect((await showPage(UserProfilePage, { bank })).alerts).toEqual(['Core system down']);
  });

  it.each([
    ['I', 'N', 'N', ['TabPage', 'SetBankDetailsPage']],
    ['C', 'N', 'N', ['SetBankDetailsPage']],
    ['I', 'Y', 'N', []],
    ['I', 'N', 'Y', []],
  ] as const)(
    'of a client "%s" with KYC "%s" and CBS "%s" opens %o for changes',
    async (flag, KYC_FLAG, CBS, pages) => {
      const login = { CORPORATE_FLAG: flag, KYC_FLAG };
      const { element, opened, read } = await profile([{ ...client, CORPORATE_FLAG: flag }], { CBS, login });
      element.querySelectorAll<HTMLElement>('[aria-label="Edit"]').forEach((button) => button.click());
      expect(opened.map(([page]) => page)).toEqual(pages);
      expect(read().includes('Business Details')).toBe(flag === 'C');
    },
  );
});
