/**
 * What is typed behind a comma, blank or hyphen that an amount does not keep. Thousands have three figures, so one or two
 * mean paise: "120,50" would become 12050. All places are places in the field's text, where the sign itself is missing.
 */
export class BehindSign {
  private start = 0;
  private end = 0;
  private isOpen = false;

  /** A sign was passed over here. Behind "120,50/-" the first one still counts. */
  sign(at: number): void {
    if (this.isOpen && this.length) return;
    this.start = this.end = at;
    this.isOpen = at > 0;
  }

  typed(at: number): void {
    if (at < this.start) this.start++;
    if (at <= this.end) this.end++;
    if (this.length > 2) this.forget();
  }

  deleted(at: number, count: number): void {
    if (!this.length && at < this.start) this.forget();
    const moved = (place: number) => (place > at ? Math.max(at, place - count) : place);
    [this.start, this.end] = [moved(this.start), moved(this.end)];
  }

  forget(): void {
    this.isOpen = false;
  }

  get isPaise(): boolean {
    return this.isOpen && this.length > 0;
  }

  private get length(): number {
    return this.end - this.start;
  }
}
