import { vi } from 'vitest';
import { Stacks } from '../navigation/navigation';
import type { showPage } from './show-page';

type Shown = Pick<Awaited<ReturnType<typeof showPage>>, 'element' | 'tap'>;

/** Lets the controls open on a page that stands in no stack. */
export const inFront = () => vi.spyOn(Stacks.prototype, 'isActive').mockReturnValue(true);

/** Types an OTP into the page's OTP control. */
export async function typeOtp({ element, tap }: Shown, otp: string): Promise<void> {
  const box = element.querySelector<HTMLInputElement>('digit-boxes input')!;
  box.value = otp;
  box.dispatchEvent(new Event('input'));
  await tap('Verify OTP');
}

/** Types a PIN on the page's PIN pad, as soon as it is there. */
export async function typePin({ tap }: Shown, pin: string): Promise<void> {
  await vi.waitFor(() => tap('Clear'));
  for (const key of [...pin, 'Accept']) await tap(key);
}

/** Types a new PIN and its confirmation. */
export async function choosePin(shown: Shown, pin: string): Promise<void> {
  await typePin(shown, pin);
  await typePin(shown, pin);
}
