import { AfterViewInit, Component, effect, ElementRef, inject, viewChild } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonNav } from '@ionic/angular/ion-nav';
import { application } from '../../device/application';
import { dialogs } from '../../device/dialogs';
import { network } from '../../device/network';
import { permissions } from '../../device/permissions';
import { platform } from '../../device/platform';
import { sms } from '../../device/sms';
import { storage } from '../../device/storage';
import { dropSecondTaps } from './double-tap';
import { Hold } from '../hold';
import { watchInput, whenIdle } from '../timing/idle';
import { Back } from '../navigation/back';
import { browserBackAsBackKey } from '../navigation/browser-back';
import { Navigation, Stacks } from '../navigation/navigation';
import { moveFocusWithPages } from './page-focus';
import { completeSelects } from './selects';
import { NetworkProvider } from './network.provider';
import { SettingsProvider } from './settings.provider';
import { forgetOldPayments } from '../session/open-payments';
import { UserLoginDataService } from '../session/user-login-data.service';

/** Ten seconds to idleness, and five minutes more. */
const IDLE_LIMIT = 310_000;

const PERMISSIONS = [
  'READ_EXTERNAL_STORAGE',
  'WRITE_EXTERNAL_STORAGE',
  'CAMERA',
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'USE_FINGERPRINT',
  'MANAGE_DOCUMENTS',
  'ACCESS_NETWORK_STATE',
];

/** Earlier versions left the customer's photo and balance on the phone under these keys. */
const NO_LONGER_KEPT = ['userProfilePic', 'T_Balance'];

/** The frame in which every page is shown; starts the application and ends it when nobody uses it any more. */
@Component({ selector: 'app-root', imports: [IonApp, IonNav], template: `<ion-app><ion-nav #nav /></ion-app>` })
export class AppComponent implements AfterViewInit {
  private readonly nav = inject(Navigation);
  private readonly hold = inject(Hold);
  private readonly networkProvider = inject(NetworkProvider);
  private readonly element = viewChild.required('nav', { read: ElementRef });
  protected readonly selectedTheme = inject(SettingsProvider).getActiveTheme();

  constructor() {
    inject(UserLoginDataService); // starts to watch the position
    inject(Stacks).root = this.nav;
    inject(Back).listen();
    dropSecondTaps();
    moveFocusWithPages();
    completeSelects();
    if (!platform.isPhone()) browserBackAsBackKey();
    effect((onCleanup) => {
      const theme = this.selectedTheme();
      document.documentElement.classList.add(theme);
      onCleanup(() => document.documentElement.classList.remove(theme));
    });
    void permissions.request(PERMISSIONS);
    watchInput(IDLE_LIMIT, () => void this.endSession());
  }

  ngAfterViewInit(): void {
    this.nav.attach(this.element().nativeElement);
    void this.nav.setRoot('FirstPage');
    this.networkProvider.initializeNetworkEvents();
    this.networkProvider.events.subscribe(() => this.startAnew());
    void whenIdle().then(() => sms.start());
    forgetOldPayments();
    for (const key of NO_LONGER_KEPT) storage.remove(key);
    application.hideSplash();
  }

  /** Resets the stack when the network changes: to the no-network page when offline, else to the device check. */
  private startAnew(): void {
    void this.nav.interrupt(network.type() === 'none' ? 'InternetConnectionPage' : 'FirstPage');
  }

  private async endSession(): Promise<void> {
    const unread = await this.hold.beforeInterruption();
    if (unread) dialogs.alert(unread);
    dialogs.alert('Your session  has timeout ! Please login again.');
    application.close();
  }
}
