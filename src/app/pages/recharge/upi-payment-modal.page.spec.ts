import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Navigation } from '../../core/navigation/navigation';
import { ApiService } from '../../core/server/api.service';
import { UpiPaymentModalPage } from './upi-payment-modal.page';

it("a UPI app's answer closes by itself", async () => {
  const closeModal = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: Navigation, useValue: { closeModal } },
      { provide: ApiService, useValue: { CBS: 'Y' } },
    ],
  });
  const page = TestBed.createComponent(UpiPaymentModalPage);
  page.componentRef.setInput('upiStatus', 'success');
  await page.whenStable();
  expect(page.nativeElement.textContent).toMatch(/Upi Status : success\s+Upi Status Code : \s/);
  vi.useFakeTimers();
  page.componentInstance.ionViewDidEnter();
  vi.advanceTimersByTime(4999);
  expect(closeModal).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(closeModal).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
