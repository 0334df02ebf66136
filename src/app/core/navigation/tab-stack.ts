import { Component, DestroyRef, effect, ElementRef, inject, input, signal, untracked, viewChild } from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';
import { Navigation, Stacks } from './navigation';
import { Opening, PageName, ParamsArgument } from './page-map';

/**
 * One tab of a page, with a stack of its own. It is built when it is first selected and goes back to its root when it is
 * left. Its top page is entered again whenever it comes back into view, which the framework tells only the outer page.
 */
@Component({
  selector: 'tab-stack',
  imports: [IonNav],
  template: `<ion-nav #nav (ionNavDidChange)="countPages()" />`,
  providers: [Navigation],
  host: { role: 'tabpanel', '[hidden]': '!selected()' },
})
export class TabStack {
  readonly root = input.required<Opening>();
  readonly selected = input(false);
  /** Whether a page lies above the root. */
  readonly onSubPage = signal(false);

  private readonly nav = viewChild.required('nav', { read: ElementRef });
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  private readonly navigation = inject(Navigation);
  private readonly stacks = inject(Stacks);
  private built = false;

  constructor() {
    effect(() => (this.selected() ? untracked(() => this.select()) : this.leave()));

    const life = new AbortController();
    const uncovered = ({ target }: Event) => this.selected() && (target as Node).contains(this.element) && this.enter();
    document.addEventListener('ionViewWillEnter', uncovered, { capture: true, signal: life.signal });
    inject(DestroyRef).onDestroy(() => {
      life.abort();
      this.stacks.tabs.delete(this.element);
    });
  }

  protected async countPages(): Promise<void> {
    this.onSubPage.set(await this.navigation.canGoBack());
  }

  private select(): void {
    this.stacks.tabs.set(this.element, this.navigation);
    if (this.built) return this.enter();
    this.built = true;
    const [name, params] = this.root();
    this.navigation.attach(this.nav().nativeElement);
    void this.navigation.setRoot(name as PageName, ...([params] as ParamsArgument<PageName>));
  }

  private leave(): void {
    if (this.stacks.tabs.delete(this.element)) this.navigation.popToRoot().catch(console.error);
  }

  private enter(): void {
    for (const event of ['ionViewWillEnter', 'ionViewDidEnter']) this.navigation.page?.dispatchEvent(new Event(event));
  }
}
