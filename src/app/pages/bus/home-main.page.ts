import { Component, computed, input, signal, viewChildren } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { barcodeOutline, calendarOutline, home, listOutline } from 'ionicons/icons';
import { Opening } from '../../core/navigation/page-map';
import { TabStack } from '../../core/navigation/tab-stack';
import { keyboard } from '../../device/keyboard';
import { TravelPage } from './travel-page';

/** A new shell is entered before the one that it replaces is destroyed. */
let livingShells = 0;

/** The frame of the bus pages: four tabs, each with a stack of its own. */
@Component({
  selector: 'page-home-main',
  imports: [IonIcon, TabStack],
  template: `
    <div class="stacks">
      @for (tab of tabs(); track tab.title) {
        <tab-stack [root]="tab.root" [selected]="selected() === $index" [attr.aria-label]="tab.title" />
      }
    </div>
    <div role="tablist" [class]="showsTabs() ? 'show-tab' : 'hide-tab'">
      @for (tab of tabs(); track tab.title) {
        <button type="button" role="tab" [attr.aria-selected]="selected() === $index" (click)="onTabsChange($index)">
          <ion-icon [icon]="tab.icon" aria-hidden="true" />{{ tab.title }}
        </button>
      }
    </div>
  `,
  styleUrl: './home-main.page.scss',
})
export class HomeMainPage extends TravelPage {
  /** 1: the search starts with the way back of the last one. */
  readonly bookReturn = input<number | string>();

  protected readonly tabs = computed<{ title: string; icon: string; root: Opening }[]>(() => [
    { title: 'Home', icon: home, root: ['HomeScreenPage', { bookReturn: Number(this.bookReturn()) }] },
    { title: 'My Booking', icon: calendarOutline, root: ['MyBookingPage'] },
    { title: 'My Visit', icon: listOutline, root: ['MyVisitPage'] },
    { title: 'Cancellation', icon: barcodeOutline, root: ['MyCancellationPage'] },
  ]);
  protected readonly selected = signal(0);
  private readonly stacks = viewChildren(TabStack);
  private readonly keyboardShown = signal(false);
  protected readonly showsTabs = computed(() => !this.keyboardShown() && !this.stacks()[this.selected()]?.onSubPage());

  constructor() {
    super();
    livingShells++;
    const life = new AbortController();
    keyboard.watch((shown) => this.keyboardShown.set(shown), life.signal);
    this.life.onDestroy(() => {
      life.abort();
      if (--livingShells === 0) this.globalObj.setStatusBarForOtherApp();
    });
  }

  ionViewDidEnter(): void {
    this.homeObjProvider.clearFromHomeTab();
    this.homeObjProvider.clearFromBusDetails();
    this.globalObj.setStatusBarForTravelApp();
  }

  protected onTabsChange(position: number): void {
    this.selected.set(position);
  }
}
