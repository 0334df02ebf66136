import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Language } from '../../../core/format/language';
import { Page } from '../../../core/page';

/** The choice between IMPS to an account and IMPS to a person. */
@Component({
  selector: 'page-send-money-options',
  imports: [PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="IMPS" band="Y">
      <div class="pictures">
        <button type="button" (click)="P2A()"><img [src]="picture" alt="" />{{ 'P2A' | translate }}</button>
        <button type="button" (click)="P2P()"><img [src]="picture" alt="" />{{ 'P2P' | translate }}</button>
      </div>
    </page-frame>
  `,
})
export class SendMoneyOptionsPage extends Page {
  private readonly language = inject(Language);
  protected readonly picture = 'assets/imgs/impsTransaction.png';

  /** The entry page takes the bank and the accounts from the session. */
  protected P2A(): void {
    void this.nav.push('ImpsEntryPage');
  }

  protected P2P(): void {
    void this.alertCtrl.showToastBottom(this.language.text('Coming Soon'));
  }
}
