const { existsSync } = require('node:fs');
const { join } = require('node:path');

const DATA = /@formatjs[\\/]intl-(numberformat|listformat|relativetimeformat)[\\/]locale-data[\\/]/;
/** The units of durations. */
const UNITS = ['year', 'month', 'week', 'day', 'hour', 'minute', 'second'];

const keep = (record, isKept) =>
  Object.fromEntries(Object.entries(record).filter(([key, value]) => isKept(key, value)));
const latin = (records) => keep(records, (digits) => digits === 'latn');

const CUTS = {
  // No number gets lost: without their names, currencies show codes, and "2 thousand" shows digits.
  numberformat: ({ currencies, numbers, units }) => ({
    currencies: Object.fromEntries(
      Object.entries(currencies)
        .filter(([code, { symbol }]) => symbol !== code)
        .map(([code, { symbol, narrow }]) => [code, { symbol, narrow, displayName: {} }]),
    ),
    nu: ['latn'],
    numbers: {
      minimumGroupingDigits: numbers.minimumGroupingDigits,
      nu: ['latn'],
      currency: latin(numbers.currency),
      decimal: { latn: { ...numbers.decimal.latn, long: undefined } },
      percent: latin(numbers.percent),
      symbols: latin(numbers.symbols),
    },
    units: { simple: keep(units.simple, (unit) => UNITS.includes(unit)), compound: {} },
  }),
  listformat: (data) => data,
  relativetimeformat: (data) => keep(data, (key) => !/quarter|-short$/.test(key)),
};

/** The name under which the formatters find plural rules for the data: they have none for forms such as "es-MX". */
function nameOf(filename, locale) {
  const rules = join(filename, '../../../intl-pluralrules/locale-data', `${locale}.js`);
  return existsSync(rules) ? locale : locale.split('-', 1)[0];
}

/**
 * Babel plugin: cuts the formatters' data to what the app formats. Most of it names currencies, units and digits that no
 * screen shows. Whoever needs more adds it here: the phone has nothing else, while browsers have formatters of their own.
 */
module.exports = ({ template }) => ({
  name: 'cut-locale-data',
  visitor: {
    CallExpression(path, { file, filename }) {
      const [, kind] = DATA.exec(filename) ?? [];
      const [argument] = path.node.arguments;
      // The one call with an object registers the file's data.
      if (!kind || argument?.type !== 'ObjectExpression') return;
      const { data, locale } = JSON.parse(file.code.slice(argument.start, argument.end));
      const cut = JSON.stringify({ data: CUTS[kind](data), locale: nameOf(filename, locale) });
      path.node.arguments = [template.expression(`(${cut})`, { placeholderPattern: false })()];
      path.skip();
    },
  },
});
