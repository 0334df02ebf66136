import type { PinPage, PinRequestRecord } from './pin-control.component';

/**
 * Opens the page's PIN pad and gives the six digits typed; nothing when the page is not in front any more.
 *
 *   const old = await askPin(this, 'Current MPIN');
 *   const pin = await askNewPin(this, 'New MPIN');
 */
export function askPin(page: PinPage, pinType: string, checkConfirmPin?: string): Promise<string | undefined> {
  return new Promise((typed) => {
    const request: PinRequestRecord = { pinType, checkConfirmPin, callback: (_page, pin) => typed(pin) };
    if (!page.loadingService.togglePINcontrol(request, page)) typed(undefined);
  });
}

/** A new PIN, typed twice: "MPIN" or "New MPIN", then "Confirm MPIN". */
export async function askNewPin(page: PinPage, pinType: string): Promise<string | undefined> {
  const pin = await askPin(page, pinType);
  return pin && askPin(page, `Confirm ${pinType.replace('New ', '')}`, pin);
}
