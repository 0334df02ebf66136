import { Component, computed, input, OnInit } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { BankMenuRecord } from '#contract';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import type { Opening } from '../../core/navigation/page-map';
import { Page } from '../../core/page';
import { MenuCardComponent } from './menu-card.component';
import { openingBelow, pageOf, rowsUnder, subMenuKeys } from './menu';
import { Preparing } from './preparing';

/** The menu of the fund transfers; it stands in sections. */
const FUND_TRANSFER = 2;

const BENEFICIARY_PICTURES: Record<string, string> = {
  'Own Beneficiary': 'assets/imgs/BankAccImages/ownBeneNew.png',
  'Other Beneficiary': 'assets/imgs/BankAccImages/OtherBankBene.png',
};

/** The second level of the bank's menu: what stands under a tile of the dashboard. */
@Component({
  selector: 'page-sub-menu',
  imports: [MenuCardComponent, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame>
      <ng-container pageHeading>{{ SelectDetail().CAPTION_NAME }}</ng-container>
      @if (fundTransferSection()) {
        @if (OtherbankArray().length) {
          <menu-card
            three
            [heading]="'Inter Bank' | translate"
            [rows]="OtherbankArray()"
            (chosen)="openSubMenuPage($event)"
          />
        }
        <menu-card
          three
          [heading]="'Intra Bank' | translate"
          [rows]="OwnbankArray()"
          (chosen)="openSubMenuPage($event)"
        />
        <menu-card
          three
          heading="Beneficiary Maintenance"
          [rows]="Benificiary()"
          [picture]="beneficiaryPicture"
          (chosen)="openSubMenuPage($event)"
        />
      } @else {
        <menu-card
          three
          [heading]="SelectDetail().CAPTION_NAME"
          [rows]="SubMenuArray()"
          (chosen)="openSubMenuPage($event)"
        />
      }
    </page-frame>
  `,
})
export class SubMenuPage extends Page implements OnInit {
  readonly SelectDetail = input.required<BankMenuRecord>();
  /** The bank's whole menu. */
  readonly MainArray = input.required<BankMenuRecord[]>();

  protected readonly SubMenuArray = computed(() => rowsUnder(this.MainArray(), this.SelectDetail()));
  protected readonly fundTransferSection = computed(
    () => Number(this.SelectDetail().MOBILE_MENU_MST_ID) === FUND_TRANSFER,
  );
  protected readonly OtherbankArray = computed(() => this.section('otherBank'));
  protected readonly OwnbankArray = computed(() => this.section('ownBank').reverse());
  protected readonly Benificiary = computed(() => this.section('Benelist'));

  private readonly preparing = new Preparing();

  ngOnInit(): void {
    const openings = this.SubMenuArray().map(
      (row) => openingBelow(row, this.MainArray()) ?? pageOf(subMenuKeys, row.PAGE_NAME),
    );
    void this.preparing.load(openings.flatMap((opening) => opening?.[0] ?? []));
  }

  static getPageReference(key: string | null | undefined): Opening | undefined {
    return pageOf(subMenuKeys, key);
  }

  async openSubMenuPage(row: BankMenuRecord): Promise<void> {
    const page = openingBelow(row, this.MainArray());
    await (page ? this.nav.open(page) : this.onClick(row.PAGE_NAME));
  }

  async onClick(key: string | null | undefined): Promise<void> {
    const page = SubMenuPage.getPageReference(key);
    if (page) await this.nav.open(page);
  }

  protected readonly beneficiaryPicture = (row: BankMenuRecord): string =>
    BENEFICIARY_PICTURES[row.PAGE_NAME ?? ''] ?? row.IMAGE_NAME;

  private section(name: string): BankMenuRecord[] {
    return this.SubMenuArray().filter(({ CLASS_NAME }) => CLASS_NAME === name);
  }
}
