import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { BankMenuRecord } from '#contract';
import { AlertService } from '../../core/alert.service';
import { Language } from '../../core/format/language';
import { Navigation } from '../../core/navigation/navigation';
import { type Opening, PAGES } from '../../core/navigation/page-map';
import { ApiService } from '../../core/server/api.service';
import { type BbpsCategoryRecord, UserLoginDataService } from '../../core/session/user-login-data.service';
import { inFront } from '../../core/testing/otp-and-pin';
import { application } from '../../device/application';
import { dialogs } from '../../device/dialogs';
import { BankAccountDetailsPage } from './bank-account-details.page';
import { groupsOf } from './menu';
import { MiniSubMenuPage } from './mini-sub-menu.page';
import type { MoreCategoryChoice } from './more-category.page';
import { SubMenuPage } from './sub-menu.page';

const row = (details: Partial<BankMenuRecord>): BankMenuRecord => ({
  MOBILE_MENU_MST_ID: 7,
  CAPTION_NAME: '',
  IMAGE_NAME: '',
  CHILD_FLAG: 'FALSE',
  ...details,
});

describe('the cards of the dashboard', () => {
  it('stand in the order of their positions and hold only rows that have one', () => {
    const rows = [3, 1, '3', 11, 0, undefined, 1.5, null].map((GROUP_POSITION, index) =>
      row({ GROUP_POSITION, GROUP_NAME: `Group ${index}`, CAPTION_NAME: String(index) }),
    );
    expect(
      groupsOf(rows).map(({ headerName, menus }) => [headerName, ...menus.map((menu) => menu.CAPTION_NAME)]),
    ).toEqual([
      ['Group 1', '1'],
      ['Group 0', '0', '2'],
    ]);
  });
});

describe('a tile', () => {
  const levels = { dashboard: BankAccountDetailsPage, second: SubMenuPage, third: MiniSubMenuPage };
  let opened: Opening | undefined;

  async function tap(level: keyof typeof levels, tapped: BankMenuRecord, all: BankMenuRecord[] = []): Promise<void> {
    const component: Type<unknown> = levels[level];
    const page = TestBed.createComponent(component);
    if (level === 'second') {
      page.componentRef.setInput('SelectDetail', row({}));
      page.componentRef.setInput('MainArray', all);
    }
    await (page.componentInstance as { openSubMenuPage(tapped: BankMenuRecord): Promise<void> }).openSubMenuPage(
      tapped,
    );
  }

  beforeEach(() => {
    vi.restoreAllMocks();
    inFront();
    opened = undefined;
    const nav = {
      open: (page: Opening) => (opened = page),
      prepare: () => undefined,
      push: (...page: unknown[]) => (opened = page as unknown as Opening),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: Navigation, useValue: nav },
        { provide: ApiService, useValue: { CBS: 'Y' } },
        { provide: PAGES, useValue: {} },
        { provide: Language, useValue: {} },
        { provide: AlertService, useValue: { showToastBottom: () => undefined } }, // nobody answers the dashboard here
      ],
    });
    for (const page of Object.values<Type<unknown>>(levels))
      TestBed.overrideComponent(page, { set: { template: '', imports: [] } });
  });

  it.each<[keyof typeof levels, Partial<BankMenuRecord>, Opening | undefined]>([
    ['dashboard', { PAGE_NAME: 'TopupCard' }, ['CardDashboardPage']],
    ['second', { PAGE_NAME: 'TopupCard' }, ['CardDashboardPage']],
    ['third', { PAGE_NAME: 'TopupCard' }, ['TopupCardPage']],
    ['dashboard', { PAGE_NAME: 'Imps' }, ['ImpsPage']],
    ['second', { PAGE_NAME: 'Imps' }, ['TestBankTransferPage', { Type: 'IMPS' }]],
    ['third', { PAGE_NAME: 'Imps' }, undefined],
    ['dashboard', { PAGE_NAME: 'Rtgs', CHILD_FLAG: 'true' }, ['TestBankTransferPage', { Type: 'RTGS' }]],
    ['dashboard', { PAGE_NAME: 'Rtgs ' }, undefined],
    ['dashboard', { PAGE_NAME: 'constructor' }, undefined],
    ['dashboard', { PAGE_NAME: 'Deposite A/c' }, ['NewaccountlistshowPage', { accountkeyword: 'FDAC' }]],
    ['second', { PAGE_NAME: 'Deposite A/c' }, undefined],
    ['dashboard', { PAGE_NAME: 'Investment' }, undefined],
    ['dashboard', {}, undefined],
    [
      'second',
      { PAGE_NAME: 'Own Beneficiary ', CAPTION_NAME: ' Own Bank Beneficiary' },
      ['BeneficieryPage', { benePageName: 'Own Bank Beneficiary' }],
    ],
    ['second', { CAPTION_NAME: ' Beneficiary ', CHILD_FLAG: 'TRUE' }, ['BeneficieryPage']],
    [
      'second',
      { CAPTION_NAME: 'Own Beneficiery', CHILD_FLAG: 'TRUE' },
      ['BeneficieryPage', { benePageName: 'Own Beneficiery' }],
    ],
    ['third', { PAGE_NAME: 'P2A', CHILD_FLAG: 'TRUE' }, ['ImpsEntryPage']],
  ])('on the %s level with %o opens %o', async (level, details, page) => {
    await tap(level, row(details));
    expect(opened).toEqual(page);
  });

  it('opens the next level with the rows that name it as the one above, in the same type', async () => {
    const menu = row({ CHILD_FLAG: 'TRUE' });
    const below = row({ PARENT_MENU_MST_ID: 7 });
    await tap('second', menu, [below, row({ PARENT_MENU_MST_ID: '7' }), row({})]);
    expect(opened).toEqual(['MiniSubMenuPage', { menu, subChildArray: [below] }]);
  });

  it.each([
    ['01-Jan-2020', undefined],
    [new Date().toISOString(), 'SubMenuPage'],
  ])('for deposits on the working day %s opens %s', async (WORKING_DATE, page) => {
    const alert = vi.spyOn(dialogs, 'alert').mockReturnValue();
    Object.assign(TestBed.inject(UserLoginDataService).loginInfo, { WORKING_DATE });
    await tap('dashboard', row({ PAGE_NAME: 'Investment', CHILD_FLAG: 'TRUE' }));
    expect(opened?.[0]).toBe(page);
    if (!page)
      expect(alert).toHaveBeenCalledExactlyOnceWith(
        'Bank Working Date OR Transaction Date is Mismatch Please Contact with Bank',
      );
  });

  const electricity = { CATEGORY_NAME: 'Electricity' } as BbpsCategoryRecord;

  it.each<[set: number | string | undefined, choice: MoreCategoryChoice | undefined, Opening | undefined]>([
    [1, { data: electricity }, ['BillPaymentPage', { CategoryName: electricity }]],
    ['2', { data: electricity }, ['DoreBbpsPage', { CategoryName: electricity }]],
    [3, { data: electricity }, ['YesBbpsPage', { CategoryName: electricity }]],
    [2, { data: 'RC' }, ['DoreRegisterComplaintPage', { data: '', typeComplaintId: '501' }]],
    [3, { data: 'CS' }, ['YesComplaintStatusPage']],
    [3, undefined, undefined],
  ])('of the bill categories at sponsor %o with the choice %o opens %o', async (BBPS_SET_MST_ID, choice, page) => {
    const session = TestBed.inject(UserLoginDataService);
    Object.assign(session.loginInfo, { BBPS_SET_MST_ID });
    session.doreBBPSCategoryList = [electricity];
    const dashboard = TestBed.createComponent(BankAccountDetailsPage).componentInstance;
    Object.assign(TestBed.inject(Navigation), { openModal: async () => choice });
    await dashboard['morePage']();
    expect(opened).toEqual(page);
  });

  it.each([
    ['offer.png', undefined],
    ['offer~p~example.app.png', 'market://details?id=example.app'],
    ['offer~W~S~www.bank.example.png', 'https://www.bank.example'],
    ['offer~W~N~www.bank.example.png', 'http://www.bank.example'],
  ])('of a picture named "%s" opens %o', (name, address) => {
    const open = vi.spyOn(application, 'openAddress').mockReturnValue();
    TestBed.createComponent(BankAccountDetailsPage).componentInstance['onClickSlideUrl'](name);
    expect(open.mock.lastCall?.[0]).toBe(address);
  });
});
