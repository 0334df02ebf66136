import { Component, OnInit, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { notificationsOutline } from 'ionicons/icons';
import type { SmsNotificationRecord } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { DayPipe } from '../../../core/format/dates';
import { upwards } from '../../../core/navigation/upwards';
import { Page } from '../../../core/page';
import { messageOf } from '../../../core/server/bank-error';
import { requireRecords } from '../../../core/server/replies';

/** The SMS alerts that the bank has sent to the customer. */
@Component({
  selector: 'page-notification-alert',
  imports: [DayPipe, IonIcon, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame noBack band="Y">
      <div pageBar class="person">
        <ion-icon [icon]="bell" aria-hidden="true" />
        <h1>{{ 'Notification Alert' | translate }}</h1>
      </div>
      <button
        pageBarEnd
        type="button"
        class="close-sign"
        [attr.aria-label]="'Close' | translate"
        (click)="close()"
      ></button>
      @if (watermark()) {
        <h2 class="fill soft">{{ watermark() }}</h2>
      } @else {
        <ul class="rows">
          @for (row of notifications(); track $index) {
            <li>
              <small>{{ row.SMS_SENT_DATE | day: 'dd-MM-yyyy' }}</small>
              {{ row.SMS_DESCRIPTION || 'No description available' }}
            </li>
          }
        </ul>
      }
    </page-frame>
  `,
  styles: `
    ion-icon {
      flex: none;
      width: 24px;
      height: 24px;
    }
    .close-sign {
      margin-inline-end: -12px;
      color: inherit;
    }
    small {
      text-align: end;
    }
  `,
})
export class NotificationAlertPage extends Page implements OnInit {
  protected readonly notifications = signal<SmsNotificationRecord[]>([]);
  /** Stands in place of the list: that there are no alerts, or why they could not be fetched. */
  protected readonly watermark = signal('');
  protected readonly bell = notificationsOutline;

  ngOnInit(): void {
    void this.getNotificationList();
  }

  protected readonly getNotificationList = action(async () => {
    const { loginInfo } = this.userlogindata;
    const request = {
      Bank_Reg_Mst_Id: loginInfo.BANK_REG_MST_ID,
      Client_Mst_ID: loginInfo.CLIENT_MST_ID,
      Secret_Key: loginInfo.SECRET_KEY,
      Inet_Corp_Id: loginInfo.INET_CORP_ID,
      Inet_User_Id: loginInfo.INET_USER_ID,
      Inet_Corporate_Flag: loginInfo.INET_CORPORATE_FLAG,
      Sms_flag_id: 0 as const,
      Customer_id: loginInfo.CBS_CUSTOMER_ID,
    };
    try {
      const rows = requireRecords(await this.apiService.ask('/api/quandimore/SMSNotificationList', request, this));
      this.notifications.set(rows);
      if (!rows.length) this.watermark.set('No Alerts.');
    } catch (error) {
      this.watermark.set(messageOf(error));
    }
  });

  protected close(): void {
    void this.nav.pop(upwards);
  }
}
