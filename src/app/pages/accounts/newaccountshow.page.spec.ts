import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import type { AccountRecord } from '#contract';
import { AlertService } from '../../core/alert.service';
import { Navigation } from '../../core/navigation/navigation';
import { ApiService } from '../../core/server/api.service';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { NewaccountshowPage } from './newaccountshow.page';

it.each([
  ['SUCCESS', [{ ACCOUNT_NUMBER: '11' }, { ACCOUNT_NUMBER: '12' }], '11', ['Get_Account', 'Get_MiniStatement'], []],
  ['SUCCESS', [], undefined, ['Get_Account'], []],
  ['Try later', [{ ACCOUNT_NUMBER: '11' }], '7', ['Get_Account'], [['Try later']]],
])(
  'the first deposit is the account in hand when the bank says %s with %o',
  async (msg, cursor1, inHand, asked, told) => {
    const showToastBottom = vi.fn();
    const ask = vi.fn().mockResolvedValue({ code: 1, msg, cursor1 });
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: ApiService, useValue: { CBS: 'Y', ask } },
        { provide: AlertService, useValue: { showToastBottom } },
        { provide: Navigation, useValue: {} },
      ],
    });
    const session = TestBed.inject(UserLoginDataService);
    session.bankData = { ACCOUNT_NUMBER: '7' } as AccountRecord;
    await TestBed.createComponent(NewaccountshowPage).componentInstance['DepositAcc']();
    expect(session.bankData?.ACCOUNT_NUMBER).toBe(inHand);
    expect(ask.mock.calls.map(([path]) => path.split('/').at(-1))).toEqual(asked);
    expect(ask.mock.calls[0]![1].AcKeyword).toBe('FDAC');
    expect(showToastBottom.mock.calls).toEqual(told);
  },
);
