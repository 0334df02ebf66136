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
    this.kept = recent(name);
  }

  all(): [id: string, note: Note, at: number][] {
    return [...this.kept].map(([id, { note, at }]) => [id, note, at]);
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

function recent<Entry extends { at: number }>(name: string): Map<string, Entry> {
  try {
    const stored = new Map<string, Entry>(JSON.parse(storage.get(name) ?? '[]'));
    return new Map([...stored].filter(([, { at }]) => Date.now() - at < DAY));
  } catch {
    return new Map();
  }
}
