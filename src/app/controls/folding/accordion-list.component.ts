import { booleanAttribute, Component, input, linkedSignal } from '@angular/core';

let last = 0;

/** The details of a bill, which a tap on their heading opens and closes. */
@Component({
  selector: 'accordion-list',
  template: `
    <button
      type="button"
      [style.background]="headerColor()"
      [attr.aria-expanded]="open()"
      [attr.aria-controls]="id"
      (click)="toggleAccordion()"
    >
      Bill Details
      <svg viewBox="0 0 24 24" aria-hidden="true"><path d="m9 5 7 7-7 7" /></svg>
    </button>
    <div class="content" [id]="id" [class.open]="open()" [attr.inert]="open() ? null : ''">
      <div><ng-content /></div>
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    button {
      display: flex;
      align-items: center;
      justify-content: space-between;
      width: 100%;
      min-height: 48px;
      padding: 8px 16px;
      color: var(--ink);
      font-weight: 650;
    }
    svg {
      width: 24px;
      fill: none;
      stroke: currentColor;
      stroke-width: 2;
      transition: rotate 250ms;
    }
    [aria-expanded='true'] svg {
      rotate: 90deg;
    }
    .content {
      display: grid;
      grid-template-rows: 0fr;
      background: #f9f9f9;
      transition: grid-template-rows 300ms;
    }
    .content.open {
      grid-template-rows: 1fr;
    }
    .content > div {
      min-height: 0;
      overflow: hidden;
    }
  `,
})
export class AccordionListComponent {
  readonly headerColor = input('#7bb5f1');
  readonly expanded = input(false, { transform: booleanAttribute });

  protected readonly id = `accordion-${++last}`;
  protected readonly open = linkedSignal(() => this.expanded());

  toggleAccordion(): void {
    this.open.update((open) => !open);
  }
}
