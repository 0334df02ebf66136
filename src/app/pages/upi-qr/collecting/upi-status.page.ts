import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { UpiStatusRow } from '#contract';
import { askDate } from '../../../controls/date-picker/ask-date';
import { DateTimePickerControlComponent } from '../../../controls/date-picker/date-time-picker-control.component';
import { FieldButtonComponent } from '../../../controls/field/field-button.component';
import { ExpandableHeaderComponent } from '../../../controls/folding/expandable-header.component';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { StatusMarkComponent } from '../../../controls/status-mark/status-mark.component';
import { action } from '../../../core/action';
import { DayPipe, sentDate } from '../../../core/format/dates';
import { Language } from '../../../core/format/language';
import { AmountPipe } from '../../../core/format/money';
import { OUTSIDE_CBS, Page } from '../../../core/page';
import { noneIfSaidSo, requireTransactions } from '../../../core/server/replies';
import { COLOURS, outcomeOf } from './result-description';

const getcurrentDate = () => sentDate(new Date());

/** The merchant's UPI collections between two days. */
@Component({
  selector: 'page-STATUSVIEW',
  imports: [
    AmountPipe,
    DayPipe,
    DateTimePickerControlComponent,
    ExpandableHeaderComponent,
    FieldButtonComponent,
    IonButton,
    PageFrameComponent,
    StatusMarkComponent,
    TranslatePipe,
  ],
  templateUrl: './upi-status.page.html',
  styleUrl: './upi-status.page.scss',
})
export class UpiStatusPage extends Page {
  override readonly CBS = OUTSIDE_CBS;
  private readonly language = inject(Language);

  /** Never empty: they start as today, and the calendar gives a day or changes nothing. */
  protected readonly lblFDate = signal(getcurrentDate());
  protected readonly lblTDate = signal(getcurrentDate());
  protected readonly Items = signal<UpiStatusRow[]>([]);
  protected readonly outcomeOf = outcomeOf;
  protected readonly colours = COLOURS;

  /** The first day leads straight on to the last. */
  protected async DateTimeCtrl1(): Promise<void> {
    const day = await askDate(this);
    if (!day) return;
    this.lblFDate.set(day);
    await this.DateTimeCtrl2();
  }

  protected async DateTimeCtrl2(): Promise<void> {
    this.lblTDate.set((await askDate(this)) ?? this.lblTDate());
  }

  protected readonly Submit = action(async () => {
    const { CLIENT_MST_ID, LOGIN_USER_ID, INSTI_SUB_MST_ID, CORPORATE_FLAG } = this.userlogindata.loginInfo;
    const request = {
      client_mst_id: CLIENT_MST_ID,
      fromdate: this.lblFDate(),
      uptodate: this.lblTDate(),
      login_user_id: LOGIN_USER_ID,
      Client_Mst_Id: CLIENT_MST_ID,
      Insti_Sub_Mst_Id: INSTI_SUB_MST_ID,
      CORPORATE_FLAG,
    };
    const answer = this.apiService.ask('/api/quandimore/UPIStatus', request, this, { judgesItself: true });
    const rows = await answer.then((reply) => requireTransactions(reply, 'TRAN_DATE')).catch(noneIfSaidSo);
    if (rows.length) this.Items.set(rows);
    else await this.alertCtrl.showToastBottom(this.language.text('No Data Found'));
  });

  protected clearPage(): void {
    this.lblFDate.set(getcurrentDate());
    this.lblTDate.set(getcurrentDate());
  }

  protected View({ TRAN_DATE, RESPONSE, TRANSAMT, MERCHANT_TRAN_ID, FLAG: PFLAG }: UpiStatusRow): void {
    void this.nav.push('UpiStatusCheckPage', { TRAN_DATE, RESPONSE, TRANSAMT, MERCHANT_TRAN_ID, PFLAG });
  }
}
