// The document of the unit tests has no layout, and so nothing that scrolls.
Element.prototype.scrollTo ??= () => {};
Element.prototype.scrollIntoView ??= () => {};

// Each test has a phone of its own.
beforeEach(() => localStorage.clear());
