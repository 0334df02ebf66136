/** A change of a field's text: at this place so many characters have given way to so many new ones. */
export interface Edit {
  at: number;
  removed: number;
  inserted: number;
}

/** Where the customer has typed commas, blanks, hyphens or points that an amount's field does not keep. */
export class TypedSigns {
  /** What is typed just where a sign was may stand on either side of it, so each has a first and a last place. */
  private places: [first: number, last: number][] = [];
  /** Where a figure just behind a sign was deleted. The next one takes its place. */
  private gap?: number;

  add(place: number): void {
    this.places.push([place, place]);
  }

  clear(): void {
    this.places = [];
  }

  /** A sign goes with the text around it, and one at the end also with the last character before it. */
  follow({ at, removed, inserted }: Edit, lengthBefore: number): void {
    const end = at + removed;
    const isLast = end === lengthBefore;
    const fillsGap = removed > 0 || at === this.gap;
    this.gap = removed && this.places.some(([, last]) => last === at) ? at : undefined;
    const moved = (place: number) => (place <= at ? place : Math.max(place - removed, at) + inserted);
    this.places = this.places.flatMap(([first, last]): [number, number][] => {
      if (first > at && (last < end || (last === end && isLast))) return [];
      const isOnEitherSide = last === at && !isLast && !fillsGap;
      return [[moved(first), moved(last) + (isOnEitherSide ? inserted : 0)]];
    });
  }

  /** Thousands have three figures, so "120,50" means rupees and paise. Without its sign it would be 12050. */
  meanPaise(amount: string): boolean {
    const { length } = amount.split('.', 1)[0]!;
    return this.places.flat().some((place) => place > 0 && place < length && length - place < 3);
  }
}
