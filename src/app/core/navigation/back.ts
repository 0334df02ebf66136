import { ElementRef, inject, Injectable } from '@angular/core';
import { Hold } from '../hold';
import { Stacks } from './navigation';

type Overlay = HTMLElement & { dismiss(data?: unknown, role?: string): Promise<boolean> };

/** What lies above the pages, apart from modals, which hold pages themselves. Toasts last. */
const OVERLAYS = ['ion-loading, ion-alert, ion-action-sheet, ion-popover, ion-picker', 'ion-toast'];

/**
 * The phone's back key: closes what lies over the page, else runs what the page in front has left for it. It looks
 * when the key is pressed, so nothing has to be put back when a page or modal closes.
 */
@Injectable({ providedIn: 'root' })
export class Back {
  private readonly stacks = inject(Stacks);
  private readonly hold = inject(Hold);
  private readonly actions = new WeakMap<Element, () => void>();

  /** Starts to listen. Above the framework's own handlers, which miss what lies under a toast. */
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

  press(): void {
    const overlay = topOverlay();
    if (overlay) void overlay.dismiss(undefined, 'cancel');
    else this.leavePage();
  }

  /** What the arrow in a page's header does: as the back key, but a toast below does not stop it. */
  leavePage(): void {
    const stack = this.stacks.top;
    if (this.hold.stopsBack(stack?.page)) return;
    const action = stack?.page && this.actions.get(stack.page);
    if (action) action();
    else void stack?.pop();
  }
}

function topOverlay(): Overlay | undefined {
  for (const kind of OVERLAYS) {
    const open = [...document.querySelectorAll<Overlay>(kind)].filter(
      (overlay) => !overlay.classList.contains('overlay-hidden'),
    );
    const height = (overlay: Overlay) => Number(overlay.style.zIndex) || 0;
    const top = open.sort((a, b) => height(a) - height(b)).at(-1);
    if (top) return top;
  }
  return undefined;
}
