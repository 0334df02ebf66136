import { ApplicationRef, createComponent, DestroyRef, ElementRef, inject, inputBinding } from '@angular/core';
import { whenIdle } from '../../core/timing/idle';
import { Stacks } from '../../core/navigation/navigation';
import { PageName, PAGES } from '../../core/navigation/page-map';
import { pause } from '../../core/timing/pause';
import { network } from '../../device/network';

/**
 * Loads the code of a menu's pages while the customer reads the menu, so that each opens fast the first time. It sends
 * the bank no requests.
 *
 * It works in small steps, each only when the phone is idle and the menu is the page in front. It goes on while the
 * customer scrolls: otherwise the tile that he scrolls to would open slowly.
 *
 * Create it as a field of the menu's page, because it injects that page's element.
 */
export class Preparing {
  private readonly pages = inject(PAGES);
  private readonly stacks = inject(Stacks);
  private readonly application = inject(ApplicationRef);
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  private readonly life = inject(DestroyRef);

  /** Loads these pages. One that cannot be fetched now is fetched when it is opened. */
  async load(names: PageName[]): Promise<void> {
    for (const name of new Set(names)) {
      if (!(await this.turn())) return;
      await this.pages[name]().catch(() => undefined);
    }
  }

  /**
   * Draws a hidden field of each kind, and removes it. On a slow phone a standing order's form then opens in 0.2 s in
   * place of 0.3, and all the other forms gain as well.
   */
  async drawFields(): Promise<void> {
    if (!(await this.turn())) return;
    const samples = await import('../../controls/field/field-sample.component').catch(() => undefined);
    for (const kind of samples?.FIELD_KINDS ?? []) {
      if (!(await this.turn())) return;
      const sample = createComponent(samples!.FieldSampleComponent, {
        environmentInjector: this.application.injector,
        bindings: [inputBinding('kind', () => kind)],
      });
      this.element.append(sample.location.nativeElement);
      this.application.attachView(sample.hostView);
      // Angular makes the element in one frame, and Ionic fills it in the next.
      for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
      sample.destroy();
      sample.location.nativeElement.remove();
    }
  }

  /** Waits until a step is in nobody's way; false when the page has been closed meanwhile. */
  private async turn(): Promise<boolean> {
    for (;;) {
      await whenIdle();
      if (this.life.destroyed) return false;
      if (this.stacks.isActive(this.element) && network.isOnline()) return true;
      await pause(200);
    }
  }
}
