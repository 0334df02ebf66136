import { booleanAttribute, Component, computed, input, signal } from '@angular/core';

/** A document's picture between four corner marks. Without one, or when it cannot be loaded, the fallback shows. */
@Component({
  selector: 'capture-frame',
  template: `<img [src]="shown()" [alt]="label()" (error)="broken.set(picture())" />`,
  styleUrl: './capture-frame.component.scss',
  host: { '[class]': 'shape()', '[class.next]': 'next()' },
})
export class CaptureFrameComponent {
  /** A data URL, or the path of a placeholder. */
  readonly picture = input<string | null>();
  readonly fallback = input.required<string>();
  /** What a screen reader says about the picture. */
  readonly label = input('');
  /** "side" is for two frames that share a row. */
  readonly shape = input<'whole' | 'side' | 'portrait' | 'signature'>('whole');
  /** Of two sides, the one that the next capture fills. */
  readonly next = input(false, { transform: booleanAttribute });

  protected readonly broken = signal<string | null | undefined>(undefined);
  protected readonly shown = computed(() => (this.picture() !== this.broken() && this.picture()) || this.fallback());
}
