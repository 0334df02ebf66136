import { Component, input, output } from '@angular/core';

/** A card at the foot of the dimmed screen; the cross and a tap beside the card both mean "close". */
@Component({
  selector: 'bottom-card',
  template: `
    <button type="button" class="dimmed" tabindex="-1" aria-hidden="true" (click)="closed.emit()"></button>
    <section role="dialog" aria-modal="true" [attr.aria-label]="heading()">
      <button type="button" class="close-sign" aria-label="Close" (click)="closed.emit()"></button>
      <img [src]="picture()" alt="" />
      <h2>{{ heading() }}</h2>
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
    .icon-button {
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
  readonly heading = input.required<string>();
  readonly picture = input.required<string>();
  readonly closed = output<void>();
}
