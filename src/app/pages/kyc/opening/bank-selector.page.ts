/*
 * Loads the bank's branches when the modal opens and hands the tapped one back to its opener. The
 * request goes out before any login, so it is filled from the bank record of the device check. The
 * reply fills one signal, from which the template draws the rows; while that is empty, only the
 * frame shows.
 */
import { Component, OnInit, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { homeOutline } from 'ionicons/icons';
import type { BankDetailInfoRequest, BankInfoRow } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import type { ModalSelectionResult } from '../../../controls/pick/results';
import { action } from '../../../core/action';
import { LoadingService } from '../../../core/loading.service';
import { opening } from '../../../core/opening';
import { ModalPage } from '../../../core/page';
import { requireRecords } from '../../../core/server/replies';
import { bankRecordOf } from './applicant';

/** The bank's branches, of which an applicant chooses the home branch. */
@Component({
  selector: 'page-bankSelector',
  imports: [IonIcon, PageFrameComponent],
  providers: [LoadingService],
  template: `
    <page-frame heading="Select Branch">
      @if (BankLocationArray().length) {
        <div class="rows menu">
          @for (row of BankLocationArray(); track $index) {
            <button type="button" (click)="dismiss1(row)">
              <ion-icon aria-hidden="true" [icon]="icons.homeOutline" />
              <span>
                <b>{{ row.BRANCH_NAME }}</b>
                <small>{{ row.IFSC_CODE }}</small>
                <small>{{ row.BRANCH_ADDRESS }}</small>
              </span>
            </button>
          }
        </div>
      }
    </page-frame>
  `,
  styles: `
    span {
      overflow-wrap: anywhere;
    }
  `,
})
export class BankSelectorPage extends ModalPage<ModalSelectionResult<BankInfoRow>> implements OnInit {
  protected readonly icons = { homeOutline };
  protected readonly BankLocationArray = signal<BankInfoRow[]>([]);

  /**
   * Nothing waits for the reading, so the page can appear before the branches do.
   */
  ngOnInit(): void {
    void this.getBanknDetailInfo();
  }

  protected readonly getBanknDetailInfo = action(() => opening(this, () => this.readBranches()));

  private async readBranches(): Promise<void> {
    // For a phone that the device check does not know, this is the whole reply, so the fields
    // taken from it below may be undefined.
    const bank = bankRecordOf(this.userlogindata);
    const request: BankDetailInfoRequest = {
      Bank_Reg_Mst_Id: bank.BANK_REG_MST_ID,
      Client_Mst_ID: 0,
      Secret_Key: bank.SECRET_KEY,
      Session_Id: '',
      Inet_Corp_Id: 0,
      Inet_User_Id: 0,
      Inet_Corporate_Flag: 'I',
      url: bank.URL,
      Flag: 'R',
    };
    const reply = await this.apiService.askBeforeLogin('/api/quandimore/getBanknDetailInfo', request, this);
    // If requireRecords throws, the signal is not touched and the list stays as it was.
    this.BankLocationArray.set(requireRecords(reply));
  }

  dismiss1(row?: BankInfoRow): void {
    // Without a row the modal closes with undefined, which means that no branch was chosen.
    this.close(row && { ViewModalData: row });
  }
}
