import {
  EnvironmentProviders,
  inject,
  Injectable,
  Injector,
  makeEnvironmentProviders,
  provideAppInitializer,
} from '@angular/core';
// eslint-disable-next-line no-restricted-imports -- has no path of its own
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { initialize, IonicConfig } from '@ionic/core/components';

/**
 * The providers that Ionic needs to show pages. Its own `provideIonicAngular` brings modals, popovers and the router into the
 * first load; we have no router, and fetch the rest when the first page stands.
 */
export function provideIonic(config: IonicConfig & { useSetInputAPI: boolean }): EnvironmentProviders {
  return makeEnvironmentProviders([
    AngularDelegate,
    { provide: ConfigToken, useValue: config },
    provideAppInitializer(() => {
      document.documentElement.classList.add('ion-ce');
      initialize(config);
    }),
  ]);
}

/** Ionic's overlays (alerts, modals, toasts), loaded on demand. */
@Injectable({ providedIn: 'root' })
export class Overlays {
  private readonly injector = inject(Injector);

  async alerts() {
    const { AlertController } = await import('@ionic/angular/alert-controller');
    return this.injector.get(AlertController);
  }

  async actionSheets() {
    const { ActionSheetController } = await import('@ionic/angular/action-sheet-controller');
    return this.injector.get(ActionSheetController);
  }

  async toasts() {
    const { ToastController } = await import('@ionic/angular/toast-controller');
    return this.injector.get(ToastController);
  }

  async loaders() {
    const { LoadingController } = await import('@ionic/angular/loading-controller');
    return this.injector.get(LoadingController);
  }

  async modals() {
    const { ModalController } = await import('@ionic/angular/modal-controller');
    // Ionic does not provide this controller by itself.
    return Injector.create({ providers: [ModalController], parent: this.injector }).get(ModalController);
  }

  /** Preloads the overlays that are used most. */
  async prepare(): Promise<void> {
    await Promise.allSettled([this.alerts(), this.modals(), this.toasts(), this.loaders()]);
  }
}
