import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';
import { textOf } from './fields.ts';
import { malformed } from './refusals.ts';

const key = randomBytes(32);
const seal = (pin: string): Buffer => createHmac('sha256', key).update(pin).digest();
const triesAllowed = 3;

/** A login or transaction PIN, locked after three wrong tries. */
export class Pin {
  #sealed: Buffer | undefined;
  #wrongTries = 0;
  locked = false;

  constructor(pin?: string) {
    if (pin) this.set(pin);
  }

  get isSet(): boolean {
    return this.#sealed !== undefined;
  }

  get triesLeft(): number {
    return triesAllowed - this.#wrongTries;
  }

  set(pin: string): void {
    this.#sealed = seal(pin);
    this.unlock();
  }

  clear(): void {
    this.#sealed = undefined;
    this.unlock();
  }

  unlock(): void {
    this.#wrongTries = 0;
    this.locked = false;
  }

  /** Also counts the wrong tries. A locked PIN never matches. */
  matches(pin: unknown): boolean {
    if (this.locked || !this.#sealed) return false;
    const right = timingSafeEqual(seal(String(pin)), this.#sealed);
    this.#wrongTries = right ? 0 : this.#wrongTries + 1;
    this.locked = this.#wrongTries >= triesAllowed;
    return right;
  }
}

/** A PIN that somebody has chosen: six digits, as they were typed. */
export function chosenPin<K extends string>(request: { [F in K]?: unknown }, field: K): string {
  const pin = textOf(request, field);
  return /^\d{6}$/.test(pin) ? pin : malformed(`${field} does not have six digits.`);
}
