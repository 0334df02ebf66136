import { afterNextRender, Directive, effect, ElementRef, inject, Injector, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ControlName, ControlSwitchRecord, LoadingService } from '../../core/loading.service';
import { Back } from '../../core/navigation/back';
import { Stacks } from '../../core/navigation/navigation';
import { rememberFocus } from '../../core/shell/page-focus';

/**
 * A layer that a page has in its template and opens by sending a record over its switch. It opens only for the page
 * in which it stands, and only while that page is in front: a covered page would keep it open for ever.
 */
@Directive()
export abstract class OverlayControl<Request extends ControlSwitchRecord> {
  protected readonly loadingService = inject(LoadingService);
  private readonly stacks = inject(Stacks);
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  protected readonly shown = signal(false);

  protected abstract readonly ctrl: ControlName;
  /** The page in which the control stands; it gets the answers. */
  abstract readonly page: () => object;
  protected abstract open(request: Request): void;
  /** What the back key does while the control is open. Without it, back leaves the page. */
  protected onBack?(): void;

  constructor() {
    const back = inject(Back);
    const injector = inject(Injector);
    effect((onCleanup) => {
      if (!this.shown()) return;
      if (this.onBack) onCleanup(back.closeFirst(this.element, () => this.onBack?.()));
      const returnFocus = rememberFocus();
      afterNextRender({ read: () => this.takeFocus() }, { injector });
      onCleanup(() => this.element.contains(document.activeElement) && returnFocus?.());
    });
    this.loadingService.loading$.pipe(takeUntilDestroyed()).subscribe((value) => {
      if (typeof value === 'boolean' || value.ctrl !== this.ctrl) return;
      if (this.loadingService.sender !== this.page() || !this.stacks.isActive(this.element)) return;
      this.loadingService.sender = undefined; // taken
      this.shown.set(true);
      this.open(value as Request);
    });
  }

  /**
   * A keyboard or screen reader would otherwise go on beneath the layer. A field keeps the focus: it is the layer's own,
   * or to leave it would start the checks that follow it.
   */
  private takeFocus(): void {
    const layer = this.element.querySelector<HTMLElement>('[aria-modal]');
    if (!layer || document.activeElement?.matches('input, textarea')) return;
    layer.tabIndex = -1;
    layer.focus({ preventScroll: true });
  }
}
