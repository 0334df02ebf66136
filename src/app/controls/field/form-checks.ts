import { inject, signal } from '@angular/core';
import { AlertService } from '../../core/alert.service';
import { Language } from '../../core/format/language';

/** One check of a form: its field, whether the check fails, and the message for that case. */
export type Check<Field> = readonly [field: Field, wrong: boolean, message: string];

/**
 * The checks of a form, in their order. The customer reads the message of the first that fails, and its field stands
 * marked: `[problem]="checks.of('nickName')"`.
 */
export function formChecks<Field extends string>() {
  const alertCtrl = inject(AlertService);
  const language = inject(Language);
  const problem = signal<{ field: Field; text: string } | undefined>(undefined);
  let reading = false;
  return {
    /** Whether all is well. */
    async pass(checks: readonly Check<Field>[]): Promise<boolean> {
      problem.set(undefined);
      const failed = checks.find(([, wrong]) => wrong);
      if (!failed) return true;
      if (reading) return false; // one message at a time
      const [field, , message] = failed;
      const text = language.text(message);
      reading = true;
      await alertCtrl.showToastBottom(text);
      reading = false;
      problem.set({ field, text });
      return false;
    },
    /** The message below a field, as long as it is the one to mend. */
    of: (field: Field): string | undefined => (problem()?.field === field ? problem()?.text : undefined),
    clear: (): void => problem.set(undefined),
  };
}
