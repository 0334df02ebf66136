import { addMinutes } from 'date-fns';

/** The customer whose complaints and feedback are seeded. */
export const ASHA = '100101';

/** The bank's staff answer everything after two minutes: when that was, or nothing while it is still to come. */
export function answeredAt(received: Date, now: Date): Date | undefined {
  const due = addMinutes(received, 2);
  return due <= now ? due : undefined;
}
