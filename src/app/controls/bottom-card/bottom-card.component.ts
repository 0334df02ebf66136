import { Component, input, output } from '@angular/core';

/**
 * A card at the foot of the dimmed screen; the cross and a tap beside the card both mean "close". One without a picture
 * is only there to be read: it is as wide as the screen, and a tap on it closes it too.
 */
@Component({
  selector: 'bottom-card',
  host: { '[class.plain]': '!picture()', '(click)': 'tapped()' },
  template: `
    <button type="button" class="dimmed" tabindex="-1" aria-hidden="true" (click)="close($event)"></button>
    <section role="dialog" aria-modal="true" [attr.aria-label]="heading() || spoken()">
      <button type="button" class="close-sign" aria-label="Close" (click)="close($event)"></button>
      @if (picture()) {
        <img [src]="picture()" alt="" />
      }
      @if (heading()) {
        <h2>{{ heading() }}</h2>
      }
      <ng-content />
    </section>
  `,
  styles: `
    :host {
      position: absolute;
      inset: 0;
      display: flex;
      flex-direction: column;
      padding-block: var(--ion-safe-area-top, 0px) var(--ion-safe-area-bottom, 0px);
      overflow: auto;
    }
    .dimmed {
      position: fixed;
      inset: 0;
      background: rgb(20 28 38 / 62%);
    }
    section {
      position: relative;
      display: grid;
      gap: 12px;
      margin: auto 16px 24px; /* at the foot, and scrolls where large text makes it higher than the screen */
      padding: 24px 20px 20px;
      border-radius: 10px;
      background: var(--surface);
      text-align: center;
    }
    :host(.plain) section {
      grid-template-columns: minmax(0, 1fr);
      margin: auto 0 0;
      padding: 16px 16px calc(16px + var(--ion-safe-area-bottom, 0px));
      border-radius: 16px 16px 0 0;
      text-align: start;
    }
    :host(.plain) h2 {
      padding-inline-end: 36px;
    }
    .close-sign {
      z-index: 1;
      position: absolute;
      inset: 4px 4px auto auto;
    }
    img {
      height: 120px;
      max-width: 60%;
      justify-self: center;
    }
    h2 {
      margin: 0;
      font-size: 20px;
      line-height: 1.25;
      font-weight: 650;
    }
  `,
})
export class BottomCardComponent {
  readonly heading = input('');
  /** What a screen reader calls a card without a heading. */
  readonly spoken = input('');
  readonly picture = input('');
  readonly closed = output<void>();

  protected tapped(): void {
    if (!this.picture()) this.closed.emit();
  }

  protected close(tap: Event): void {
    tap.stopPropagation();
    this.closed.emit();
  }
}
