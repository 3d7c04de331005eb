import { expect, it } from 'vitest';
import { withPhones } from './phone';

const phones = withPhones();

/** A phone's number formatter, with the data that the bundle holds of one form of its language. */
function createFormatter(locale: string, form: string) {
  const { evaluate, modules } = phones.boot({ locale });
  modules.load(`node_modules/@formatjs/intl-pluralrules/locale-data/${form.split('-', 1)[0]}.js`);
  modules.load(`node_modules/@formatjs/intl-numberformat/locale-data/${form}.js`);
  return (value: number, options: object = {}): string =>
    evaluate<string>(
      `new Intl.NumberFormat('${locale}', ${JSON.stringify(options)}).format(${value})`,
    ).replace(/\s/g, ' ');
}

it.each([
  ['es-ES', 'es', '12.345,5', '12 mil', '9,50 €', '3 horas'],
  ['es-PE', 'es-419', '12,345.5', '12 k', 'EUR 9.50', '3 horas'],
  ['es-MX', 'es-MX', '12,345.5', '12 k', 'EUR 9.50', '3 horas'],
  ['es-UY', 'es-AR', '12.345,5', '12 k', 'EUR 9,50', '3 horas'],
  ['zh-Hant-TW', 'zh-Hant', '12,345.5', '1.2萬', '€9.50', '3 小時'],
  ['de-CH', 'de-CH', "12'345.5", "12'345", 'EUR 9.50', '3 Stunden'],
])('%s formats numbers with the data of %s', (locale, form, plain, compact, price, hours) => {
  const format = createFormatter(locale, form);
  expect(format(12345.5)).toBe(plain);
  expect(format(12345, { notation: 'compact' })).toBe(compact);
  expect(format(9.5, { style: 'currency', currency: 'EUR' })).toBe(price);
  expect(format(3, { style: 'unit', unit: 'hour', unitDisplay: 'long' })).toBe(hours);
  // The bundle has neither names of currencies nor long compact forms: the number shows in another way.
  expect(format(9.5, { style: 'currency', currency: 'EUR', currencyDisplay: 'name' })).toContain('EUR');
  expect(format(12345, { notation: 'compact', compactDisplay: 'long' })).toMatch(/^12\D?345$/);
});

it('rounds down where it is asked to', () => {
  const format = createFormatter('ja-JP', 'ja');
  const compact = { notation: 'compact', maximumFractionDigits: 1 };
  expect(format(49500, compact)).toBe('5万');
  expect(format(49500, { ...compact, roundingMode: 'trunc' })).toBe('4.9万');
});
