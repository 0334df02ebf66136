import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { AlertService } from '../../core/alert.service';
import { Navigation } from '../../core/navigation/navigation';
import { ApiService } from '../../core/server/api.service';
import { OperativeAccPage } from './operative-acc.page';

const surety = { CUSTOMER_NAME: 'Sahyadri Foods', ACCOUNT_NUMBER: '21', ACCOUNT_BALANCE: 5, OVERDUE_AMOUNT: 0 };

it.each([
  ['with a guarantee', { code: 1, msg: 'Success', cursor1: [surety] }, 'Sahyadri Foods', 0],
  ['with none', { code: 1, msg: 'SUCCESS', cursor1: [] }, undefined, 1],
  ['not at all', undefined, undefined, 0],
])('when the bank answers %s, the customer reads so', async (_, reply, name, alerts) => {
  const presentAlert = vi.fn();
  const ask = () => (reply ? Promise.resolve(reply) : Promise.reject(new Error('No network')));
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: ApiService, useValue: { CBS: 'Y', ask } },
      { provide: AlertService, useValue: { presentAlert } },
      { provide: Navigation, useValue: {} },
    ],
  });
  const page = TestBed.createComponent(OperativeAccPage);
  await page.componentInstance.infoGrar();
  await page.whenStable();
  expect(page.nativeElement.querySelector('.card h2')?.textContent).toBe(name);
  expect(presentAlert).toHaveBeenCalledTimes(alerts);
  if (alerts) expect(presentAlert).toHaveBeenCalledWith('No Record Found.');
});
