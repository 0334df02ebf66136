import { storage } from '../../device/storage';

const DAY = 24 * 60 * 60 * 1000;

/** What is kept, by its name in the phone's storage. */
const KINDS = ['gatewayVisits', 'recharges', 'busTickets'] as const;
type Kind = (typeof KINDS)[number];

type Kept<Note> = Map<string, { at: number; note: Note }>;

/**
 * What is known of payments that may have been made and have brought nothing yet. It outlives the application by a day:
 * one that was closed in the middle must not take the money a second time. A note names no person: it may hold
 * references, a trip with its seats, a recharged number and the user's id, and no names or addresses.
 */
export class OpenPayments<Note> {
  private readonly kept: Kept<Note>;

  constructor(private readonly kind: Kind) {
    this.kept = recent(kind);
  }

  all(): [id: string, note: Note][] {
    return [...this.kept].map(([id, { note }]) => [id, note]);
  }

  /** The day counts from the first note. */
  keep(id: string, note: Note): void {
    this.kept.set(id, { at: this.kept.get(id)?.at ?? Date.now(), note });
    store(this.kind, this.kept);
  }

  drop(id: string): void {
    if (this.kept.delete(id)) store(this.kind, this.kept);
  }
}

/** Removes from the phone what is too old to matter. */
export function forgetOldPayments(): void {
  for (const kind of KINDS) store(kind, recent(kind));
}

function store(kind: Kind, kept: Kept<unknown>): void {
  try {
    if (kept.size) storage.set(kind, JSON.stringify([...kept]));
    else storage.remove(kind);
  } catch {
    // The phone's storage is full. They still last as long as the application, and the payment must go on.
  }
}

function recent<Note>(kind: Kind): Kept<Note> {
  try {
    const stored: Kept<Note> = new Map(JSON.parse(storage.get(kind) ?? '[]'));
    return new Map([...stored].filter(([, { at }]) => Date.now() - at < DAY));
  } catch {
    return new Map();
  }
}
