import { translated } from './format/language';

/** Every warning that has been put into a message, in the words that it had there. */
const given = new Set<string>();

/**
 * Our sentence that money or a request may have gone, or has been debited. Join it to the reason with `sentences()`:
 * it comes out in the customer's language, and an alert that shows it closes only by its button, by whichever way
 * the text has got there.
 */
export class Warning {
  private readonly key: string;
  private readonly values: Record<string, string>;

  constructor(key: string, values: Record<string, string> = {}) {
    this.key = key;
    this.values = values;
  }

  toString(): string {
    const text = translated(this.key, this.values);
    given.add(text);
    return text;
  }
}

/** Whether a `Warning` has gone into this message. */
export const hasWarning = (message: string): boolean => [...given].some((text) => message.includes(text));
