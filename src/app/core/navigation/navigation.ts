import {
  AfterViewInit,
  Component,
  ElementRef,
  inject,
  Injectable,
  Injector,
  input,
  OnDestroy,
  Type,
  viewChild,
} from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonNav } from '@ionic/angular/ion-nav';
import type { AnimationBuilder } from '@ionic/core/components';
import { AlertService } from '../alert.service';
import { Hold } from '../hold';
import { isFormLocked } from '../lock-form';
import { whenIdle } from '../timing/idle';
import { Overlays } from '../shell/ionic';
import { Language } from '../format/language';
import { UserLoginDataService } from '../session/user-login-data.service';
import { presentModal } from './modal';
import { Opening, PageName, PAGES, ParamsArgument, ResultOf } from './page-map';

/** The static options of a modal page's class. */
interface ModalKind {
  overPage?: boolean;
  overRoot?: boolean;
}

/** The stacks on the screen: the application's, and above it one for each open modal. */
@Injectable({ providedIn: 'root' })
export class Stacks {
  readonly modals: Navigation[] = [];
  /** The selected tab of each page that has tabs, by the tab's element. */
  readonly tabs = new Map<Element, Navigation>();
  root?: Navigation;

  /** The stack whose top page the customer sees: where that is a page with tabs, its selected tab's. */
  get top(): Navigation | undefined {
    const stack = this.modals.at(-1) ?? this.root;
    for (const [element, tab] of this.tabs) if (stack?.page?.contains(element)) return tab;
    return stack;
  }

  /** Whether this element stands in the page that the customer has in front of him, or that is just coming. */
  isActive(element: Element): boolean {
    return this.top?.page?.contains(element) ?? false;
  }
}

/**
 * A stack of pages, opened by name. `inject(Navigation)` gives a page the stack in which it stands, and a service
 * the application's. Moves are queued here, because Ionic's own queue hangs after one fails.
 */
@Injectable({ providedIn: 'root' })
export class Navigation {
  private readonly pages = inject(PAGES);
  private readonly injector = inject(Injector);
  private readonly stacks = inject(Stacks);
  private readonly hold = inject(Hold);
  private readonly overlays = inject(Overlays);
  private readonly session = inject(UserLoginDataService);
  private readonly modal = inject(IonModalToken, { optional: true });
  private element?: HTMLIonNavElement;
  private attached!: () => void;
  private last: Promise<unknown> = new Promise<void>((resolve) => (this.attached = resolve));
  private coming?: string;
  /** How many roots there have been. */
  private roots = 0;

  /** The top page of this stack, known before its own enter hooks run. */
  page?: HTMLElement;
  /** The page with which a modal has opened. */
  first?: Type<unknown> & ModalKind;

  attach(element: HTMLIonNavElement): void {
    this.element = element;
    element.addEventListener(
      'ionViewWillEnter',
      ({ target }) => {
        // Ignore events that bubble up from a nested stack.
        if ((target as HTMLElement).parentElement === element) this.page = target as HTMLElement;
      },
      { capture: true },
    );
    this.attached();
  }

  /** Replaces the whole stack. On the application's stack it also closes all modals but the `overRoot` ones. */
  setRoot<N extends PageName>(name: N, ...[params]: ParamsArgument<N>): Promise<void> {
    return this.bring(name, async (nav, page) => {
      this.roots++;
      if (this === this.application) {
        const leaving = document.querySelectorAll<HTMLIonModalElement>('ion-modal:not(.over-root)');
        await Promise.all([...leaving].map((modal) => modal.dismiss()));
        this.session.HideLoader(); // the page that showed the loader is gone and cannot hide it
      }
      await nav.setRoot(page, params);
    });
  }

  /** A new root that the customer has not asked for. It waits for a payment or a saving, and repeats an unread result. */
  async interrupt(name: 'FirstPage' | 'GpsLocationPage' | 'InternetConnectionPage'): Promise<void> {
    const unread = await this.hold.beforeInterruption();
    if (unread) void this.injector.get(AlertService).showToastBottom(unread);
    await this.setRoot(name);
  }

  push<N extends PageName>(name: N, ...[params]: ParamsArgument<N>): Promise<void> {
    return this.bring(name, (nav, page) => nav.push(page, params));
  }

  /** Opens a `[page, params]` entry of a menu table. */
  open([name, params]: Opening): Promise<void> {
    return this.push(name as PageName, ...([params] as ParamsArgument<PageName>));
  }

  /** Back to the page beneath. On the first page of a modal it closes the modal. */
  async pop(animationBuilder?: AnimationBuilder): Promise<void> {
    if (this.hold.active) return;
    await this.move(async (nav) => {
      if (await nav.canGoBack()) await nav.pop({ animationBuilder });
      else if (this.modal) await this.modal.dismiss();
    });
  }

  /** Pops back to the topmost page of this name; false when the stack has none. */
  async popTo(name: PageName): Promise<boolean> {
    const page = await this.load(name);
    return this.move(async (nav) => {
      for (let at = (await nav.getLength()) - 1; at >= 0; at--) {
        if ((await nav.getByIndex(at))?.component !== page) continue;
        await nav.popTo(at);
        return true;
      }
      return false;
    });
  }

  popToRoot(): Promise<void> {
    return this.move(async (nav) => {
      if (await nav.canGoBack()) await nav.popToRoot();
    });
  }

  /** Whether a page lies beneath the top one. */
  canGoBack(): Promise<boolean> {
    return this.move((nav) => nav.canGoBack());
  }

  /** Opens a page as a modal and returns its result; undefined when it closes without one. */
  async openModal<N extends PageName>(name: N, ...[params]: ParamsArgument<N>): Promise<ResultOf<N> | undefined> {
    if (this.coming === name) return undefined;
    this.coming = name;
    const { roots } = this.application;
    const isLocked = () => isFormLocked(this.stacks.top?.page);
    const wasLocked = isLocked();
    const entered = this.guardResult();
    try {
      const page: (Type<unknown> & ModalKind) | undefined = await this.load(name);
      if (!page) return undefined;
      if (!page.overRoot) await this.hold.free();
      const modals = await this.overlays.modals();
      const cssClass = [page.overPage ? 'over-page' : '', page.overRoot ? 'over-root' : ''];
      const modal = await modals.create({ component: PageStack, componentProps: { root: page, params }, cssClass });
      // While the modal was being built, the root may have changed: it would open above a page that knows nothing of it.
      // Or the form was confirmed: it would cover the OTP step. An `overRoot` modal may be open already.
      const late = page.overRoot
        ? this.stacks.modals.some(({ first }) => first === page)
        : roots !== this.application.roots || (isLocked() && !wasLocked);
      if (late) return void modal.remove();
      const closed = modal.onDidDismiss();
      await presentModal(modal);
      entered?.();
      this.coming = undefined;
      return (await closed).data;
    } finally {
      entered?.();
      if (this.coming === name) this.coming = undefined;
    }
  }

  /** Closes the modal in which this stack stands, with its result. */
  async closeModal(result?: unknown): Promise<void> {
    if (!this.hold.active || this.first?.overRoot) await this.modal?.dismiss(result);
  }

  /** Preloads these pages and Ionic's overlays, so that they open at once, and offline too. */
  async prepare(...names: PageName[]): Promise<void> {
    for (const name of names) {
      await whenIdle();
      await this.pages[name]().catch(() => undefined);
    }
    await whenIdle();
    await this.overlays.prepare();
  }

  /** The application's own stack, for a page in a tab that opens another above the tabs. */
  get application(): Navigation {
    return this.stacks.root ?? this;
  }

  /** Ignores a second push of the page that is just opening. */
  private async bring(name: PageName, move: (nav: HTMLIonNavElement, page: Type<unknown>) => Promise<unknown>) {
    if (this.coming === name) return;
    this.coming = name;
    const loading = this.load(name);
    const entered = this.guardResult();
    try {
      await this.move(async (nav) => {
        const page = await loading;
        await this.hold.free();
        if (page) await move(nav, page);
      });
    } finally {
      entered?.();
      if (this.coming === name) this.coming = undefined;
    }
  }

  /** What a page opens while it saves is the result: until that has entered, back does nothing, or it would close it. */
  private guardResult(): (() => void) | undefined {
    return this.hold.isSaving(this.stacks.top?.page) ? this.hold.guard() : undefined;
  }

  private move<T>(move: (nav: HTMLIonNavElement) => Promise<T>): Promise<T> {
    const next = this.last.then(() => move(this.element!));
    this.last = next.catch(() => undefined);
    return next;
  }

  private async load(name: PageName): Promise<Type<unknown> | undefined> {
    try {
      return await this.pages[name]();
    } catch {
      const text = this.injector.get(Language).text('Please check your internet connection.');
      void this.injector.get(AlertService).showToastBottom(text);
      return undefined;
    }
  }
}

/** A stack of its own inside a modal. */
@Component({
  selector: 'page-stack',
  imports: [IonNav],
  template: `<ion-nav #nav />`,
  providers: [Navigation],
})
export class PageStack implements AfterViewInit, OnDestroy {
  readonly root = input.required<Type<unknown>>();
  readonly params = input<Record<string, unknown>>();
  private readonly nav = viewChild.required('nav', { read: ElementRef });
  private readonly navigation = inject(Navigation);
  private readonly stacks = inject(Stacks);
  private readonly inModal = inject(IonModalToken, { optional: true }) !== null;

  ngAfterViewInit(): void {
    const element: HTMLIonNavElement = this.nav().nativeElement;
    this.navigation.attach(element);
    this.navigation.first = this.root();
    if (this.inModal) this.stacks.modals.push(this.navigation);
    void element.setRoot(this.root(), this.params());
  }

  ngOnDestroy(): void {
    const at = this.stacks.modals.indexOf(this.navigation);
    if (at >= 0) this.stacks.modals.splice(at, 1);
  }
}
