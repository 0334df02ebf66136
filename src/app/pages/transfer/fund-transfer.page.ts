/*
 * Shows transfer tiles in titled groups and opens the page behind the one that is tapped. The
 * groups start as the constant fundArray and are filtered once, when the page is created, against
 * the login data: with the flag 'T' the first group keeps NEFT and RTGS and loses IMPS. Opening
 * the page also starts a location check, which runs beside the menu and does not hold it up.
 */
import { Component, input, OnInit } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { AccountRecord } from '#contract';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { LoadingService } from '../../core/loading.service';
import { Page } from '../../core/page';
import { geo } from '../../device/geo';

interface Tile {
  name: string;
  img: string;
  /**
   * The names are passed to the navigation as they stand, so the odd spelling of 'BeneficieryPage'
   * has to stay too. The template tracks tiles by this value, so it must be unique within a group.
   */
  page: 'NeftPage' | 'RtgsPage' | 'ImpsPage' | 'OwnPage' | 'OtherPage' | 'BeneficieryPage';
}

const fundArray: { title: string; tiles: Tile[] }[] = [
  {
    title: 'Other Account',
    tiles: [
      { name: 'NEFT', img: 'NEFT', page: 'NeftPage' },
      { name: 'RTGS', img: 'RTGS', page: 'RtgsPage' },
      { name: 'IMPS', img: 'IMPS', page: 'ImpsPage' },
    ],
  },
  {
    title: 'Own  Account',
    tiles: [
      { name: 'Own A/C', img: 'ownbank', page: 'OwnPage' },
      { name: 'Other A/C', img: 'otherBank', page: 'OtherPage' },
    ],
  },
  { title: 'Beneficiary Maintenance', tiles: [{ name: 'Beneficiery', img: 'BeneList', page: 'BeneficieryPage' }] },
];

/** The menu of the pages that transfer money on one screen. */
@Component({
  selector: 'page-fundTransfer',
  imports: [PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="Fund Transfer">
      @for (group of groups; track group.title) {
        <section class="card">
          <h2>{{ group.title | translate }}</h2>
          <div class="tiles three">
            @for (tile of group.tiles; track tile.page) {
              <button type="button" (click)="neftForm(tile.page)">
                <span><img [src]="'assets/imgs/BankAccImages/' + tile.img + '.png'" alt="" /></span>{{ tile.name }}
              </button>
            }
          </div>
        </section>
      }
    </page-frame>
  `,
  providers: [LoadingService],
})
export class FundTransferPage extends Page implements OnInit {
  /** Handed on to the IMPS menu. */
  readonly accountlist = input<readonly AccountRecord[]>();

  /** The bank may have taken IMPS away from the customer. */
  protected readonly groups = fundArray.map(({ title, tiles }) => ({
    title,
    tiles: tiles.filter(
      ({ page }) => page !== 'ImpsPage' || this.userlogindata.loginInfo.MOBILE_BANK_TRAN_FLAG !== 'T',
    ),
  }));

  ngOnInit(): void {
    this.switchLocationOn().catch((error: unknown) => console.error('Location', error));
  }

  /**
   * The steps run one after the other, so accuracy is asked for only once the settings call has
   * ended. A failure in one of them skips the rest and ends as a logged error in ngOnInit.
   */
  private async switchLocationOn(): Promise<void> {
    if (!(await geo.isEnabled())) await geo.openLocationSettings();
    if (await geo.canRequestAccuracy()) await geo.requestAccuracy();
  }

  protected neftForm(page: Tile['page']): void {
    // IMPS is the one page that is given the account list; the others are opened without
    // parameters.
    if (page === 'ImpsPage') void this.nav.push(page, { accountlist: this.accountlist() });
    else void this.nav.push(page);
  }
}
