const FIELDS = 'input, textarea';

/** The heading of a page. One without a title has an empty `h1` in its header, and its real one further down. */
export const headingOf = (page: Element): HTMLElement | undefined =>
  [...page.querySelectorAll('h1')].find((heading) => heading.textContent.trim());

/** Puts a screen reader at the beginning of a page. */
export function focusHeading(page: Element): void {
  const places = [headingOf(page), ...page.querySelectorAll<HTMLElement>('ion-header, ion-content')];
  const target = places.find((element) => element?.offsetParent);
  if (!target) return;
  target.tabIndex = -1;
  target.focus({ preventScroll: true });
}

/**
 * Remembers the button from which the customer goes on, and gives the function that returns the focus to it: false when
 * the button is no longer there. Not a field: that would open the keyboard.
 */
export function rememberFocus(within: Element = document.body): (() => boolean) | undefined {
  const focused = document.activeElement;
  if (!focused || focused === within || !within.contains(focused) || focused.matches(FIELDS)) return undefined;
  // Ionic's buttons take the focus only through the real one inside them.
  const button = (focused.shadowRoot?.activeElement ?? focused) as HTMLElement;
  // Whoever has typed meanwhile would find a ring around a button that he had tapped with his finger.
  const focusVisible = button.matches(':focus-visible');
  return () => {
    button.focus({ preventScroll: true, focusVisible });
    return button.matches(':focus');
  };
}

/** Call it before the overlay is presented. Ionic returns the focus too, but with a ring for whoever has typed meanwhile. */
export function returnFocusAfter(overlay: { onDidDismiss(): Promise<unknown> }): void {
  const returnFocus = rememberFocus();
  void overlay.onDidDismiss().then(() => document.activeElement === document.body && returnFocus?.());
}

/**
 * Lets the focus follow the pages, so that a screen reader reads on there: to the heading of a new page, and on the way
 * back to the button from which the customer had gone on. A page that has set the focus by itself keeps it.
 *
 * Ionic's `focusManagerPriority` would do the same, but it takes that button out of the reach of the Tab key, and
 * returns to fields too, which opens the keyboard.
 */
export function moveFocusWithPages(): void {
  const origins = new WeakMap<Element, ReturnType<typeof rememberFocus>>();
  let left: Element | undefined;

  const onPage = (event: string, work: (page: Element) => void) =>
    document.addEventListener(event, ({ target }) => work(target as Element), { capture: true });

  onPage('ionViewWillLeave', (page) => {
    left = page;
    origins.set(page, rememberFocus(page));
  });
  onPage('ionViewDidEnter', (page) => {
    const focused = document.activeElement;
    if (focused && focused !== document.body && !left?.contains(focused)) return;
    if (!origins.get(page)?.()) focusHeading(page);
  });
}
