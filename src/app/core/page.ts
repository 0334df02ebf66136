import { DestroyRef, Directive, ElementRef, inject } from '@angular/core';
import { AlertService } from './alert.service';
import { LoadingService } from './loading.service';
import { Back } from './navigation/back';
import { Navigation } from './navigation/navigation';
import { ApiService } from './server/api.service';
import { UserLoginDataService } from './session/user-login-data.service';

/**
 * The `CBS` of a page that is not in the core-banking mode, whatever the application's mode is. A company's requests
 * from such a page are marked "CP" (corporate) in place of "MB".
 */
export const OUTSIDE_CBS = '';

/** What every page has. */
@Directive()
export abstract class Page {
  readonly loadingService = inject(LoadingService);
  readonly life = inject(DestroyRef);
  readonly pageElement: Element = inject(ElementRef).nativeElement;
  protected readonly apiService = inject(ApiService);
  protected readonly alertCtrl = inject(AlertService);
  protected readonly userlogindata = inject(UserLoginDataService);
  protected readonly nav = inject(Navigation);
  readonly CBS: string = this.apiService.CBS;

  constructor() {
    inject(Back).register(inject(ElementRef), () => this.onBack());
  }

  /** What the phone's back key and the arrow in the header do. */
  onBack(): void {
    void this.nav.pop();
  }

  /** Goes back by itself. Not if the customer is just doing so: then the page beneath would go too. */
  async backUnlessLeft(): Promise<void> {
    await this.nav.canGoBack(); // answers once the moves under way have ended
    if (!this.life.destroyed) this.onBack();
  }
}

/** A page that opens as a modal and closes with a result, or with nothing. */
@Directive()
export abstract class ModalPage<Result = never> extends Page {
  /** A modal that is only a card says `static override readonly overPage = true`: the page beneath it shows. */
  static readonly overPage: boolean = false;
  /** A modal that must survive `setRoot` says `static override readonly overRoot = true`. */
  static readonly overRoot: boolean = false;

  /** Only its type is used: `openModal` gives it to the opener. */
  readonly modalResult?: Result;

  close(result?: Result): void {
    void this.nav.closeModal(result);
  }

  override onBack(): void {
    this.close();
  }
}
