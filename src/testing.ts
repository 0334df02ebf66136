// The document of the unit tests has no layout, and so nothing that scrolls.
Element.prototype.scrollTo ??= () => {};
Element.prototype.scrollIntoView ??= () => {};

// Each test has a phone of its own.
beforeEach(() => localStorage.clear());

// Nor has it a database. All tests get the same replacement: those of one worker share what they have loaded.
vi.mock('idb-keyval', () => {
  const tables = new Map<unknown, unknown>();
  return {
    get: vi.fn(async (key) => tables.get(key)),
    update: vi.fn(async (key, change) => void tables.set(key, change(tables.get(key)))),
  };
});
