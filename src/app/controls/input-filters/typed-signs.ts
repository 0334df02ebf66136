/** A change of a field's text: at this place so many characters have given way to so many new ones. */
export interface Edit {
  at: number;
  removed: number;
  inserted: number;
}

/** Where the customer has typed commas, blanks or hyphens that the field does not keep. */
export class TypedSigns {
  private places: number[] = [];

  add(place: number): void {
    this.places.push(place);
  }

  clear(): void {
    this.places = [];
  }

  /** A sign goes with the text around it, and one at the end also with the last character before it. */
  follow({ at, removed, inserted }: Edit, lengthBefore: number): void {
    const end = at + removed;
    this.places = this.places.flatMap((place) => {
      if (place <= at) return place;
      return place < end || (place === end && end === lengthBefore) ? [] : place - removed + inserted;
    });
  }

  /** Thousands have three figures, so "120,50" means rupees and paise. Without its sign it would be 12050. */
  meanPaise(amount: string): boolean {
    const { length } = amount.split('.', 1)[0]!;
    const last = Math.max(...this.places.filter((place) => place < length));
    return last > 0 && length - last < 3;
  }
}
