import { ElementRef, inject, Injectable } from '@angular/core';
import { STAYS } from '../alert.service';
import { Hold } from '../hold';
import { Stacks } from './navigation';

type Overlay = HTMLElement & { dismiss(data?: unknown, role?: string): Promise<boolean> };

/** The overlays that the back key closes, toasts last. Modals are not among them: they hold pages. */
const OVERLAYS = ['.payment-browser', 'ion-loading, ion-alert, ion-action-sheet, ion-popover, ion-picker', 'ion-toast'];

/**
 * The phone's back key: closes what lies over the page, else runs the active page's handler. It decides
 * when the key is pressed, so no handler has to be restored when a page or modal closes.
 */
@Injectable({ providedIn: 'root' })
export class Back {
  private readonly stacks = inject(Stacks);
  private readonly hold = inject(Hold);
  private readonly actions = new WeakMap<Element, () => void>();
  private readonly layers = new Map<Element, () => void>();

  /** Subscribes with a higher priority than Ionic's own handlers, which miss a modal under a toast. */
  listen(): void {
    document.addEventListener('ionBackButton', (event) => {
      (event as CustomEvent<{ register(priority: number, handler: () => void): void }>).detail.register(200, () =>
        this.press(),
      );
    });
  }

  /** What the back key does on the page of this element. */
  register(page: ElementRef<Element>, action: () => void): void {
    this.actions.set(page.nativeElement, action);
  }

  /** For a calendar or message within a page: back closes it before it leaves the page. Returns how to end that. */
  closeFirst(layer: Element, close: () => void): () => void {
    this.layers.set(layer, close);
    return () => this.layers.delete(layer);
  }

  press(): void {
    const overlay = topOverlay();
    if (!overlay) this.leavePage();
    else if (!overlay.classList.contains(STAYS)) void overlay.dismiss(undefined, 'cancel');
  }

  /** For the header's back arrow: like the back key, except that it ignores toasts. */
  leavePage(): void {
    const stack = this.stacks.top;
    if (this.hold.stopsBack(stack?.page)) return;
    const [, closeLayer] = [...this.layers].find(([layer]) => stack?.page?.contains(layer)) ?? [];
    const action = closeLayer ?? (stack?.page && this.actions.get(stack.page));
    if (action) action();
    else void stack?.pop();
  }
}

function topOverlay(): Overlay | undefined {
  for (const kind of OVERLAYS) {
    const open = [...document.querySelectorAll<Overlay>(kind)].filter(
      (overlay) => !overlay.classList.contains('overlay-hidden'),
    );
    const height = (overlay: Overlay) => Number(getComputedStyle(overlay).zIndex) || 0;
    const top = open.sort((a, b) => height(a) - height(b)).at(-1);
    if (top) return top;
  }
  return undefined;
}
