import { TestBed } from '@angular/core/testing';
import { provideTranslateService, TranslateService } from '@ngx-translate/core';
import { whenIdle } from '../timing/idle';
import { Language } from './language';

it('keeps the language chosen last, though English takes its time', async () => {
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const language = TestBed.inject(Language);
  language.use('E');
  language.use('M');
  await whenIdle();
  expect(TestBed.inject(TranslateService).getCurrentLang()).toBe('mr');
});

it.each([
  ['H', 'hi'],
  ['G', 'gu'],
  ['K', 'kn'],
])('tells screen readers that language %s is "%s"', (letter, tag) => {
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  TestBed.inject(Language).use(letter);
  expect(document.documentElement.lang).toBe(tag);
});

it.each([
  ['mr', 'CIN आवश्यक आहे'],
  ['kn', 'CIN is Mandatory'], // before its file has come
])('fills in what a text names, in %s: %s', (language, read) => {
  TestBed.configureTestingModule({ providers: [provideTranslateService({ lang: language })] });
  TestBed.inject(TranslateService).setTranslation('mr', { '{{name}} is Mandatory': '{{name}} आवश्यक आहे' });
  expect(TestBed.inject(Language).text('{{name}} is Mandatory', { name: 'CIN' })).toBe(read);
});
