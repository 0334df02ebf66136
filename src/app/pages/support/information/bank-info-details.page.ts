import { Component, computed, input, OnInit, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { BankDetailInfoRequest, BankInfoRow } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { bankUser } from '../../../core/session/bank-identity';
import { Page } from '../../../core/page';
import { requireRecords } from '../../../core/server/replies';
import { settings } from '../../../core/settings';
import { BranchListComponent } from './branch-list.component';
import { Branch } from './branches';
import { InfoCardsComponent, InfoLines } from './info-cards.component';

type Flag = BankDetailInfoRequest['Flag'];

const FLAGS = new Map<string, Flag>([
  ['Branch Locator', 'R'],
  ['ATM Locator', 'A'],
  ['Contact Us', 'B'],
]);

/** The bank's branches, its ATMs, its rate rows or its contact card: the title of the menu entry decides. */
@Component({
  selector: 'BankInfo_Details',
  imports: [BranchListComponent, InfoCardsComponent, PageFrameComponent, TranslatePipe],
  templateUrl: './bank-info-details.page.html',
  styles: `
    h2 small {
      display: block;
    }
    dd > .link {
      margin-block: -8px;
    }
    .contact {
      row-gap: 10px;
    }
  `,
})
export class BankInfoDetailsPage extends Page implements OnInit {
  readonly PAGE = input.required<{ title: string }>();

  protected readonly whichPage = computed(() => this.PAGE().title);
  protected readonly Items = signal<BankInfoRow[]>([]);
  /** The list below the contact card. */
  protected readonly allBranches = signal<Branch[]>([]);
  protected readonly showBranches = signal(false);
  protected readonly branchLabel = computed(() => (this.showBranches() ? 'Hide Branches' : 'View Branches'));

  protected readonly settings = settings;
  protected readonly atmLines: InfoLines = [
    ['Name', 'ATM_NAME'],
    ['ATM Code', 'ATM_CODE'],
    ['Address', 'ATM_ADDRESS'],
  ];
  protected readonly rateLines: InfoLines = [
    ['Branch', 'BRANCH_NAME'],
    ['IFSC', 'IFSC_CODE'],
    ['Address', 'BRANCH_ADDRESS'],
  ];
  protected readonly numberLines: InfoLines = [
    ['Fax-1', 'FAX1'],
    ['Fax-2', 'FAX2'],
    ['Mobile Number', 'MOBILENO'],
    ['Phone Number', 'PHNO'],
  ];

  ngOnInit(): void {
    void this.getBanknDetailInfo();
  }

  protected readonly getBanknDetailInfo = action(async () => {
    this.Items.set(await this.rowsOf(FLAGS.get(this.whichPage()) ?? ''));
  });

  protected toggleBranches(): void {
    this.showBranches.update((shown) => !shown);
    if (this.showBranches()) void this.callBankBranches();
  }

  protected readonly callBankBranches = action(async () => {
    this.allBranches.set([]);
    this.allBranches.set(await this.rowsOf('R'));
  });

  protected banOnMap(bankArrayDetail: readonly Branch[]): void {
    const { latitude: lat, longitude: long } = this.userlogindata;
    void this.nav.push('BankOnMapPage', { bankArrayDetail, currPosit: { lat, long } });
  }

  private async rowsOf(Flag: Flag): Promise<BankInfoRow[]> {
    const request = { ...bankUser(this.userlogindata), Flag };
    return requireRecords(await this.apiService.ask('/api/quandimore/getBanknDetailInfo', request, this));
  }
}
