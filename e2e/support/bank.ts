import type { Path, ReplyOf, RequestOf } from '#contract';

interface Sms {
  from: string;
  text: string;
}

interface ReceivedRequest<P extends Path> {
  operation: P;
  authorization: string;
  body: RequestOf<P> & Record<string, unknown>;
  at: string;
}

interface FaultDetails {
  /** Only the request with this `Method`, `Method_Name`, `KEYWORD` or `Keyword`. */
  method?: string;
  /** `late`: how many milliseconds. */
  ms?: number;
  /** `error`: the HTTP status, 500 when left out. */
  status?: number;
}

/**
 * What a test knows about the bank of its phone, and does to it.
 *
 *   const bank = new BankProbe(baseURL, 'asha-' + testId);
 *   await bank.fault('/api/quandimore/Authorize', 'lostAfter');
 */
export class BankProbe {
  readonly phone: string;
  readonly #base: string;

  constructor(base: string, phone: string) {
    this.#base = base;
    this.phone = phone;
  }

  /** The requests of this phone for one operation, the first one first. */
  async received<P extends Path>(operation: P): Promise<ReceivedRequest<P>[]> {
    const requests = (await this.#get('requests')) as ReceivedRequest<P>[];
    return requests.filter((request) => request.operation === operation);
  }

  /**
   * What happens to the next request for this operation; call it again for the one after it.
   * `late`: carried out after `ms`; `lostBefore`: never arrives; `lostAfter`: carried out, its answer is lost;
   * `twice`: arrives a second time, whose answer counts; `error`: not carried out, answered with `status`.
   */
  async fault(
    operation: Path,
    kind: 'late' | 'lostBefore' | 'lostAfter' | 'twice' | 'error',
    details: FaultDetails = {},
  ): Promise<void> {
    await this.#post('faults', { operation, kind, ...details });
  }

  /** The next request for this operation gets this reply; the bank does nothing. */
  async reply<P extends Path>(
    operation: P,
    body: Partial<ReplyOf<P>>,
    details: Pick<FaultDetails, 'method'> = {},
  ): Promise<void> {
    await this.#post('faults', { operation, kind: 'reply', body, ...details });
  }

  /** The latest text that the bank has sent to this phone. */
  async lastSms(): Promise<string> {
    const texts = (await this.#get('texts')) as Sms[];
    return texts.at(-1)?.text ?? '';
  }

  /** The OTP in the latest text. */
  async lastOtp(): Promise<string> {
    return /\b\d{6}\b/.exec(await this.lastSms())?.[0] ?? '';
  }

  /** What stands in each account, in paise, the bank's own accounts included. */
  async balances(): Promise<Record<string, number>> {
    return (await this.#get('balances')) as Record<string, number>;
  }

  /** The sum of all balances. It never changes. */
  async total(): Promise<number> {
    return Object.values(await this.balances()).reduce((sum, balance) => sum + balance, 0);
  }

  /** Lets time pass at the bank, so that OTPs expire. */
  async wait(minutes: number): Promise<void> {
    await this.#post('clock', { minutes });
  }

  #address(what: string): string {
    return `${this.#base}/phone/${what}?device=${encodeURIComponent(this.phone)}`;
  }

  async #get(what: string): Promise<unknown> {
    const response = await fetch(this.#address(what));
    return response.json();
  }

  async #post(what: string, body: object): Promise<void> {
    const response = await fetch(this.#address(what), { method: 'POST', body: JSON.stringify(body) });
    if (!response.ok) throw new Error(await response.text());
  }
}
