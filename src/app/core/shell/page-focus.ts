const FIELDS = 'input, textarea';

/**
 * The button from which the customer goes on, which is to get the focus back. Not a field: that would open the keyboard.
 * Ionic's buttons take the focus only through the real one inside them.
 */
export function focusedButton(within: Element = document.body): HTMLElement | undefined {
  const focused = document.activeElement;
  if (!focused || focused === within || !within.contains(focused) || focused.matches(FIELDS)) return undefined;
  return (focused.shadowRoot?.activeElement ?? focused) as HTMLElement;
}

/**
 * Lets the focus follow the pages, so that a screen reader reads on there: to the heading of a new page, and on the way
 * back to the button from which the customer had gone on. A page that has set the focus by itself keeps it.
 *
 * Ionic's `focusManagerPriority` would do the same, but it takes that button out of the reach of the Tab key, and
 * returns to fields too, which opens the keyboard.
 */
export function moveFocusWithPages(): void {
  const origins = new WeakMap<Element, HTMLElement | undefined>();
  let left: Element | undefined;

  const onPage = (event: string, work: (page: Element) => void) =>
    document.addEventListener(event, ({ target }) => work(target as Element), { capture: true });

  onPage('ionViewWillLeave', (page) => {
    left = page;
    origins.set(page, focusedButton(page));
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
