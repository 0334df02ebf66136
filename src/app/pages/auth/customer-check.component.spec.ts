import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { AlertService } from '../../core/alert.service';
import { Navigation } from '../../core/navigation/navigation';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { CustomerCheckComponent } from './customer-check.component';

const asha = { Customer_ID: '', AC_NUMBER: '003011001011', Mobile_Number: '9800000101', DOB: '14/Mar/1988' };

it.each([
  ['N', {}, undefined, 0],
  ['Y', { Customer_ID: '0100101' }, undefined, '0100101'],
  ['Y', { AC_NUMBER: '' }, 'Enter Customer ID', ''],
  ['N', { AC_NUMBER: '', DOB: '' }, 'Enter Account Number', 0],
  ['N', { Mobile_Number: '' }, 'Enter Mobile Number', 0],
  ['N', { Mobile_Number: '980000010' }, 'Enter Valid Mobile Number', 0],
  ['N', { DOB: '' }, 'Enter Date of Birth', 0],
] as const)(
  'where the customer id is asked for (%s), %o makes the customer read %s',
  async (flag, change, message, id) => {
    const showToastBottom = vi.fn().mockResolvedValue(undefined);
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: AlertService, useValue: { showToastBottom } },
        { provide: Navigation, useValue: {} },
      ],
    });
    TestBed.inject(UserLoginDataService).beforeLoginInfo = { CUSTID_REQ_FLAG: flag };
    const form = TestBed.createComponent(CustomerCheckComponent).componentInstance;
    const typed = { ...asha, ...change };
    for (const field of ['Customer_ID', 'AC_NUMBER', 'Mobile_Number', 'DOB'] as const) form[field].set(typed[field]);
    expect(await form.isComplete()).toBe(!message);
    expect(showToastBottom.mock.calls.flat()).toEqual(message ? [message] : []);
    expect(form.customerId).toBe(id);
  },
);
