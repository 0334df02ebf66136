import { booleanAttribute, Component, input, output, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import type { Proof } from './pictures';

/** A proof in a form: the field that chooses its kind, and its picture beside it. */
@Component({
  selector: 'proof-row',
  imports: [FieldButtonComponent, TranslatePipe],
  template: `
    <field-button
      asWritten
      sign="arrow"
      [label]="label()"
      [required]="required()"
      [value]="proof().name"
      (click)="choose.emit()"
    />
    <button
      type="button"
      [class.wrong]="problem()"
      [attr.aria-label]="('upload picture' | translate) + ': ' + label()"
      (click)="take.emit()"
    >
      @let picture = proof().picture;
      <img [src]="(picture !== broken() && picture) || placeholder" alt="" (error)="broken.set(picture)" />
    </button>
    @if (problem(); as problem) {
      <p class="label" role="alert">{{ problem }}</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr) auto;
      align-items: end;
      gap: 6px 12px;
    }
    button {
      border: 1px solid var(--edge);
      border-radius: 6px;
      background: var(--well);

      &.wrong {
        border-color: var(--bad);
      }
    }
    img {
      display: block;
      width: 50px;
      height: 50px;
      border-radius: 5px;
      object-fit: cover;
    }
    p {
      grid-column: 1 / -1;
      color: var(--bad);
    }
  `,
})
export class ProofRowComponent {
  /** In the customer's language. */
  readonly label = input.required<string>();
  readonly proof = input.required<Proof>();
  readonly required = input(false, { transform: booleanAttribute });
  readonly problem = input<string>();
  readonly choose = output();
  readonly take = output();

  protected readonly placeholder = 'assets/imgs/Addimage.png';
  protected readonly broken = signal<string | undefined>(undefined);
}
