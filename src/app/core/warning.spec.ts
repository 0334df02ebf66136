import { TestBed } from '@angular/core/testing';
import { provideTranslateService, TranslateService } from '@ngx-translate/core';
import { Language } from './format/language';
import { BankError, savingFailure, sentences } from './server/bank-error';
import { hasWarning, Warning } from './warning';

const KEY = 'Debited, quote {{reference}}.';

function inHindi(): void {
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const translate = TestBed.inject(TranslateService);
  translate.setTranslation('hr', { [KEY]: 'राशि कट गई है, संदर्भ {{reference}}।' });
  translate.use('hr');
  TestBed.inject(Language);
}

it('a warning is joined in the language of the customer, and is known again in any message', () => {
  inHindi();
  const text = sentences('No answer', 'समय लग रहा है।', new Warning(KEY, { reference: 'S77' }));
  expect(text).toBe('No answer. समय लग रहा है। राशि कट गई है, संदर्भ S77।');
  expect([hasWarning(`Error: ${text}`), hasWarning('No answer.')]).toEqual([true, false]);
});

it('a failure that carries a translated warning gets no second one', () => {
  inHindi();
  const text = sentences('No answer', new Warning(KEY, { reference: 'S78' }));
  expect(savingFailure(new BankError(text, false))).toBe(text);
});
