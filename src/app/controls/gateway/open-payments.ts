import { storage } from '../../device/storage';

const DAY = 24 * 60 * 60 * 1000;

/**
 * What is known of payments that may have been made and have brought nothing yet. It outlives the application by a day:
 * one that was closed in the middle must not take the money a second time.
 */
export class OpenPayments<Note> {
  private readonly kept: Map<string, { at: number; note: Note }>;

  /** `name` is where they are stored. */
  constructor(private readonly name: string) {
    const isRecent = ([, { at }]: [string, { at: number }]) => Date.now() - at < DAY;
    this.kept = new Map(stored<{ at: number; note: Note }>(name).filter(isRecent));
  }

  all(): Note[] {
    return [...this.kept.values()].map(({ note }) => note);
  }

  keep(id: string, note: Note): void {
    this.kept.set(id, { at: Date.now(), note });
    this.store();
  }

  drop(id: string): void {
    if (this.kept.delete(id)) this.store();
  }

  private store(): void {
    try {
      storage.set(this.name, JSON.stringify([...this.kept]));
    } catch {
      // The phone's storage is full. They still last as long as the application, and the payment must go on.
    }
  }
}

function stored<Entry>(name: string): [string, Entry][] {
  try {
    return JSON.parse(storage.get(name) ?? '[]');
  } catch {
    return [];
  }
}
