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

/** Types a new PIN and its confirmation on the page's PIN pad. */
export async function choosePin({ tap }: Shown, pin: string): Promise<void> {
  for (const key of [...pin, 'Accept', ...pin, 'Accept']) await tap(key);
}
