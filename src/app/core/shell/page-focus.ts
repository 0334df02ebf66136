const FIELDS = 'input, textarea';

/**
 * Lets the focus follow the pages, so that a screen reader reads on there: to the heading of a new page, and on the way
 * back to the button from which the customer had gone on. A page that has set the focus by itself keeps it.
 *
 * Ionic's `focusManagerPriority` would do the same, but it takes that button out of the reach of the Tab key, and
 * returns to fields too, which opens the keyboard.
 */
export function moveFocusWithPages(): void {
  const origins = new WeakMap<Element, HTMLElement>();
  let left: Element | undefined;

  const onPage = (event: string, work: (page: Element) => void) =>
    document.addEventListener(event, ({ target }) => work(target as Element), { capture: true });

  onPage('ionViewWillLeave', (page) => {
    const focused = document.activeElement as HTMLElement;
    left = page;
    if (page.contains(focused) && !focused.matches(FIELDS)) origins.set(page, focused);
    else origins.delete(page);
  });
  onPage('ionViewDidEnter', (page) => {
    const focused = document.activeElement;
    if (focused && focused !== document.body && !left?.contains(focused)) return;
    const headings = ['h1', 'ion-header', 'ion-content'].map((name) => page.querySelector<HTMLElement>(name));
    const target = [origins.get(page), ...headings].find((element) => element?.isConnected && element.offsetParent);
    if (!target) return;
    if (headings.includes(target)) target.tabIndex = -1;
    target.focus({ preventScroll: true });
  });
}
