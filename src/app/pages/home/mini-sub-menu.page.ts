import { Component, input } from '@angular/core';
import type { BankMenuRecord } from '#contract';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import type { Opening } from '../../core/navigation/page-map';
import { Page } from '../../core/page';
import { MenuCardComponent } from './menu-card.component';
import { miniSubMenuKeys, pageOf } from './menu';

/** The third and last level of the bank's menu. */
@Component({
  selector: 'page-mini-sub-menu',
  imports: [MenuCardComponent, PageFrameComponent],
  template: `
    <page-frame>
      <ng-container pageHeading>{{ menu()?.CAPTION_NAME }}</ng-container>
      <menu-card three [heading]="menu()?.CAPTION_NAME" [rows]="subChildArray()" (chosen)="openSubMenuPage($event)" />
    </page-frame>
  `,
})
export class MiniSubMenuPage extends Page {
  readonly subChildArray = input.required<BankMenuRecord[]>();
  readonly menu = input<BankMenuRecord>();

  static getPageReference(key: string | null | undefined): Opening | undefined {
    return pageOf(miniSubMenuKeys, key);
  }

  openSubMenuPage(row: BankMenuRecord): Promise<void> {
    return this.onClick(row.PAGE_NAME);
  }

  async onClick(key: string | null | undefined): Promise<void> {
    const page = MiniSubMenuPage.getPageReference(key);
    if (page) await this.nav.open(page);
  }
}
