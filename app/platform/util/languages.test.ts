import { expect, it } from 'vitest';
import { languageForms, textForms, toLanguageTag } from './languages';

it.each([
  ['zh_Hant_TW', 'zh-Hant-TW'],
  ['pt_BR', 'pt-BR'],
  ['zh_TW_#Hant', 'zh-Hant-TW'],
  ['zh_HK_#Hans', 'zh-Hans-HK'],
  ['sr__#Latn', 'sr-Latn'],
  ['en-US@rg=gbzzzz', 'en-US'],
  ['fr-?', 'fr'],
  ['*', 'en'],
  ['', 'en'],
])('toLanguageTag turns the locale %j into %s', (locale, tag) => {
  expect(toLanguageTag(locale)).toBe(tag);
});

it.each([
  ['de-AT', 'de-AT de'],
  ['nb-NO', 'no-NO no'],
  ['es-ES', 'es-ES es'],
  ['es-MX', 'es-MX es-419 es'],
  ['pt-AO', 'pt-AO pt-PT pt'],
  ['pt', 'pt'],
  ['zh-Hant-TW', 'zh-TW zh-Hant zh'],
  ['zh-HK', 'zh-HK zh-Hant zh'],
  ['zh-Hans-HK', 'zh-HK zh'],
  ['yue', 'zh-Hant zh'],
])('languageForms finds for %s the forms %s', (tag, forms) => {
  expect(languageForms(tag)).toEqual(forms.split(' '));
});

it.each([
  ['es-MX', 'es-MX es-419 es'],
  ['zh-TW', 'zh-TW zh-Hant'],
  ['de', 'de'],
])('textForms: readers of %s need the texts of %s', (tag, forms) => {
  expect(textForms(tag)).toEqual(forms.split(' '));
});
