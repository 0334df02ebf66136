import { Component, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { ellipsisVertical } from 'ionicons/icons';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { Language } from '../../core/format/language';
import { ModalPage } from '../../core/page';
import { BbpsCategoryRecord, pictureOfCategory } from '../../core/session/user-login-data.service';

/** A kind of bill, a new complaint ("RC") or how one stands ("CS"). */
export interface MoreCategoryChoice {
  data: BbpsCategoryRecord | 'RC' | 'CS';
}

/** The sponsor banks through which bills are paid, by their set. */
const SPONSOR_LOGOS: Record<number, string> = {
  1: 'assets/imgs/dizad_azuv.png',
  2: 'assets/imgs/Dore_logo.png',
  3: 'assets/imgs/Yes_logo.png',
};

/** All kinds of bills that can be paid, and the complaints about such payments. */
@Component({
  selector: 'page-moreCategory',
  imports: [IonIcon, PageFrameComponent, TranslatePipe],
  templateUrl: './more-category.page.html',
  styleUrl: './more-category.page.scss',
})
export class MoreCategoryPage extends ModalPage<MoreCategoryChoice> {
  private readonly language = inject(Language);
  protected readonly sponsorLogo = SPONSOR_LOGOS[Number(this.userlogindata.loginInfo.BBPS_SET_MST_ID)];
  protected readonly bbpsCateories = this.userlogindata.doreBBPSCategoryList.map((category) => ({
    category,
    picture: pictureOfCategory(category),
  }));
  protected readonly moreIcon = ellipsisVertical;

  protected readonly openComplaints = action(async () => {
    const choice = await this.alertCtrl.choose<'RC' | 'CS'>(this.language.text('Utility Bill Payment'), [
      { text: this.language.text('Raise Complaint'), value: 'RC' },
      { text: this.language.text('Complaint Status'), value: 'CS' },
    ]);
    if (choice) this.showPage(choice);
  });

  protected showPage(data: MoreCategoryChoice['data']): void {
    this.close({ data });
  }
}
