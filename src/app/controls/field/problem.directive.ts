import { Directive, ElementRef, effect, inject, input } from '@angular/core';

type Field = HTMLElement & { helperText?: string; errorText?: string; setFocus?(): Promise<void> };

/**
 * Marks a field that the customer has to mend, with the message below it and the focus in it, until its value
 * changes: `<ion-input label="Nick Name" [problem]="message()" />`.
 */
@Directive({
  selector: 'ion-input[problem], ion-textarea[problem], ion-select[problem]',
  host: { '(ionInput)': 'mark()', '(ionChange)': 'mark()' },
})
export class ProblemDirective {
  readonly problem = input<string | null>();

  private readonly field = inject<ElementRef<Field>>(ElementRef).nativeElement;

  constructor() {
    effect(() => this.mark(this.problem()));
  }

  protected mark(message?: string | null): void {
    this.field.classList.toggle('wrong', !!message);
    // The framework shows the one, or the other when the field breaks a rule of its own, such as its least length.
    this.field.helperText = this.field.errorText = message ?? undefined;
    if (message) void this.field.setFocus?.();
  }
}
