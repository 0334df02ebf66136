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
