import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { alertCircleOutline } from 'ionicons/icons';
import { EmptyStateComponent } from '../../controls/empty-state/empty-state.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { Language } from '../../core/format/language';
import { Page } from '../../core/page';
import { network } from '../../device/network';

const NO_NETWORK = 'assets/imgs/noInternet.png';
new Image().src = NO_NETWORK; // without network it could not be fetched

/** Stands in front while the phone has no network, or shows why something could not be opened. */
@Component({
  selector: 'page-internet-connection',
  imports: [EmptyStateComponent, IonButton, IonIcon, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame noBack>
      <empty-state [picture]="text() ? '' : NO_NETWORK" spoken="Please check your internet connection.">
        @if (text(); as text) {
          <ion-icon name="alert-circle-outline" aria-hidden="true" />
          <b>{{ text }}</b>
        }
        <ion-button (click)="checkConnections()">{{ 'Refresh' | translate }}</ion-button>
      </empty-state>
    </page-frame>
  `,
  styles: `
    ion-icon {
      justify-self: center;
      font-size: 88px;
      color: var(--bad);
    }
  `,
})
export class InternetConnectionPage extends Page {
  private readonly language = inject(Language);
  protected readonly NO_NETWORK = NO_NETWORK;
  /** A text or a caught failure. */
  readonly ErrorMsg = input<unknown>();
  readonly loginFlag = input<string>();
  readonly msg = input<string>();
  protected readonly text = computed(() => {
    const given = this.ErrorMsg();
    return given instanceof Error ? given.message : given == null ? undefined : String(given);
  });

  /** A second tap must not take the page beneath with it. */
  private readonly leave = action(async () => {
    if (await this.nav.canGoBack()) await this.nav.pop();
    else await this.nav.setRoot('FirstPage');
  });

  constructor() {
    super();
    addIcons({ alertCircleOutline });
  }

  override onBack(): void {
    if (network.isOnline()) void this.leave();
    else void this.alertCtrl.presentConfirm(this.language.text('Do you want to Exit..?'));
  }

  /** Goes on when the network is back, else starts this page anew. */
  protected checkConnections(): void {
    if (network.isOnline()) void this.leave();
    else void this.nav.setRoot('InternetConnectionPage');
  }
}
