// The document of the unit tests has no layout, and so nothing that scrolls.
Element.prototype.scrollTo ??= () => {};
Element.prototype.scrollIntoView ??= () => {};

/** What the phone's back key would close before it reaches the page. */
const OVERLAYS = 'ion-loading, ion-alert, ion-action-sheet, ion-popover, ion-picker, ion-toast, .payment-browser';

// Each test has a phone of its own, on which no alert of an earlier one is open.
beforeEach(() => {
  localStorage.clear();
  for (const overlay of document.querySelectorAll(OVERLAYS)) overlay.remove();
});

// Nor has it a database. All tests get the same replacement: those of one worker share what they have loaded.
vi.mock('idb-keyval', () => {
  const tables = new Map<unknown, unknown>();
  return {
    get: vi.fn(async (key) => tables.get(key)),
    update: vi.fn(async (key, change) => void tables.set(key, change(tables.get(key)))),
  };
});
