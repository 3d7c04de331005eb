import { languageForms, languageOf } from '#app/platform';

type Load = () => Promise<unknown>;

// Each table has the languages that we support, and the forms of them that differ. The imports are written out, for
// bundlers only follow those that they can read. The phone's bundle holds a part of each file: tools/metro/locale-data.cjs.

const PLURAL_RULES: Record<string, Load> = {
  ar: () => import('@formatjs/intl-pluralrules/locale-data/ar.js'),
  bg: () => import('@formatjs/intl-pluralrules/locale-data/bg.js'),
  cs: () => import('@formatjs/intl-pluralrules/locale-data/cs.js'),
  da: () => import('@formatjs/intl-pluralrules/locale-data/da.js'),
  de: () => import('@formatjs/intl-pluralrules/locale-data/de.js'),
  el: () => import('@formatjs/intl-pluralrules/locale-data/el.js'),
  en: () => import('@formatjs/intl-pluralrules/locale-data/en.js'),
  es: () => import('@formatjs/intl-pluralrules/locale-data/es.js'),
  fi: () => import('@formatjs/intl-pluralrules/locale-data/fi.js'),
  fr: () => import('@formatjs/intl-pluralrules/locale-data/fr.js'),
  hu: () => import('@formatjs/intl-pluralrules/locale-data/hu.js'),
  it: () => import('@formatjs/intl-pluralrules/locale-data/it.js'),
  ja: () => import('@formatjs/intl-pluralrules/locale-data/ja.js'),
  ko: () => import('@formatjs/intl-pluralrules/locale-data/ko.js'),
  nl: () => import('@formatjs/intl-pluralrules/locale-data/nl.js'),
  no: () => import('@formatjs/intl-pluralrules/locale-data/no.js'),
  pl: () => import('@formatjs/intl-pluralrules/locale-data/pl.js'),
  pt: () => import('@formatjs/intl-pluralrules/locale-data/pt.js'),
  'pt-PT': () => import('@formatjs/intl-pluralrules/locale-data/pt-PT.js'),
  ro: () => import('@formatjs/intl-pluralrules/locale-data/ro.js'),
  ru: () => import('@formatjs/intl-pluralrules/locale-data/ru.js'),
  sk: () => import('@formatjs/intl-pluralrules/locale-data/sk.js'),
  sv: () => import('@formatjs/intl-pluralrules/locale-data/sv.js'),
  th: () => import('@formatjs/intl-pluralrules/locale-data/th.js'),
  tr: () => import('@formatjs/intl-pluralrules/locale-data/tr.js'),
  uk: () => import('@formatjs/intl-pluralrules/locale-data/uk.js'),
  vi: () => import('@formatjs/intl-pluralrules/locale-data/vi.js'),
  zh: () => import('@formatjs/intl-pluralrules/locale-data/zh.js'),
};

/** In these countries 1,234.5 is written 1.234,5, unlike in the rest of Latin America. */
const loadLikeArgentina: Load = () => import('@formatjs/intl-numberformat/locale-data/es-AR.js');

const NUMBER_FORMATS: Record<string, Load> = {
  ar: () => import('@formatjs/intl-numberformat/locale-data/ar.js'),
  bg: () => import('@formatjs/intl-numberformat/locale-data/bg.js'),
  cs: () => import('@formatjs/intl-numberformat/locale-data/cs.js'),
  da: () => import('@formatjs/intl-numberformat/locale-data/da.js'),
  de: () => import('@formatjs/intl-numberformat/locale-data/de.js'),
  'de-AT': () => import('@formatjs/intl-numberformat/locale-data/de-AT.js'),
  'de-CH': () => import('@formatjs/intl-numberformat/locale-data/de-CH.js'),
  el: () => import('@formatjs/intl-numberformat/locale-data/el.js'),
  en: () => import('@formatjs/intl-numberformat/locale-data/en.js'),
  'en-AU': () => import('@formatjs/intl-numberformat/locale-data/en-AU.js'),
  'en-CA': () => import('@formatjs/intl-numberformat/locale-data/en-CA.js'),
  'en-IN': () => import('@formatjs/intl-numberformat/locale-data/en-IN.js'),
  'en-ZA': () => import('@formatjs/intl-numberformat/locale-data/en-ZA.js'),
  es: () => import('@formatjs/intl-numberformat/locale-data/es.js'),
  'es-419': () => import('@formatjs/intl-numberformat/locale-data/es-419.js'),
  'es-AR': loadLikeArgentina,
  'es-BO': loadLikeArgentina,
  'es-CL': () => import('@formatjs/intl-numberformat/locale-data/es-CL.js'),
  'es-CO': () => import('@formatjs/intl-numberformat/locale-data/es-CO.js'),
  'es-CR': loadLikeArgentina,
  'es-EC': loadLikeArgentina,
  'es-MX': () => import('@formatjs/intl-numberformat/locale-data/es-MX.js'),
  'es-PY': loadLikeArgentina,
  'es-US': () => import('@formatjs/intl-numberformat/locale-data/es-US.js'),
  'es-UY': loadLikeArgentina,
  'es-VE': loadLikeArgentina,
  fi: () => import('@formatjs/intl-numberformat/locale-data/fi.js'),
  fr: () => import('@formatjs/intl-numberformat/locale-data/fr.js'),
  'fr-CA': () => import('@formatjs/intl-numberformat/locale-data/fr-CA.js'),
  hu: () => import('@formatjs/intl-numberformat/locale-data/hu.js'),
  it: () => import('@formatjs/intl-numberformat/locale-data/it.js'),
  'it-CH': () => import('@formatjs/intl-numberformat/locale-data/it-CH.js'),
  ja: () => import('@formatjs/intl-numberformat/locale-data/ja.js'),
  ko: () => import('@formatjs/intl-numberformat/locale-data/ko.js'),
  nl: () => import('@formatjs/intl-numberformat/locale-data/nl.js'),
  no: () => import('@formatjs/intl-numberformat/locale-data/no.js'),
  pl: () => import('@formatjs/intl-numberformat/locale-data/pl.js'),
  pt: () => import('@formatjs/intl-numberformat/locale-data/pt.js'),
  'pt-PT': () => import('@formatjs/intl-numberformat/locale-data/pt-PT.js'),
  ro: () => import('@formatjs/intl-numberformat/locale-data/ro.js'),
  ru: () => import('@formatjs/intl-numberformat/locale-data/ru.js'),
  sk: () => import('@formatjs/intl-numberformat/locale-data/sk.js'),
  sv: () => import('@formatjs/intl-numberformat/locale-data/sv.js'),
  th: () => import('@formatjs/intl-numberformat/locale-data/th.js'),
  tr: () => import('@formatjs/intl-numberformat/locale-data/tr.js'),
  uk: () => import('@formatjs/intl-numberformat/locale-data/uk.js'),
  vi: () => import('@formatjs/intl-numberformat/locale-data/vi.js'),
  zh: () => import('@formatjs/intl-numberformat/locale-data/zh.js'),
  'zh-Hant': () => import('@formatjs/intl-numberformat/locale-data/zh-Hant.js'),
};

const LIST_FORMATS: Record<string, Load> = {
  ar: () => import('@formatjs/intl-listformat/locale-data/ar.js'),
  bg: () => import('@formatjs/intl-listformat/locale-data/bg.js'),
  cs: () => import('@formatjs/intl-listformat/locale-data/cs.js'),
  da: () => import('@formatjs/intl-listformat/locale-data/da.js'),
  de: () => import('@formatjs/intl-listformat/locale-data/de.js'),
  el: () => import('@formatjs/intl-listformat/locale-data/el.js'),
  en: () => import('@formatjs/intl-listformat/locale-data/en.js'),
  es: () => import('@formatjs/intl-listformat/locale-data/es.js'),
  fi: () => import('@formatjs/intl-listformat/locale-data/fi.js'),
  fr: () => import('@formatjs/intl-listformat/locale-data/fr.js'),
  hu: () => import('@formatjs/intl-listformat/locale-data/hu.js'),
  it: () => import('@formatjs/intl-listformat/locale-data/it.js'),
  ja: () => import('@formatjs/intl-listformat/locale-data/ja.js'),
  ko: () => import('@formatjs/intl-listformat/locale-data/ko.js'),
  nl: () => import('@formatjs/intl-listformat/locale-data/nl.js'),
  no: () => import('@formatjs/intl-listformat/locale-data/no.js'),
  pl: () => import('@formatjs/intl-listformat/locale-data/pl.js'),
  pt: () => import('@formatjs/intl-listformat/locale-data/pt.js'),
  ro: () => import('@formatjs/intl-listformat/locale-data/ro.js'),
  ru: () => import('@formatjs/intl-listformat/locale-data/ru.js'),
  sk: () => import('@formatjs/intl-listformat/locale-data/sk.js'),
  sv: () => import('@formatjs/intl-listformat/locale-data/sv.js'),
  th: () => import('@formatjs/intl-listformat/locale-data/th.js'),
  tr: () => import('@formatjs/intl-listformat/locale-data/tr.js'),
  uk: () => import('@formatjs/intl-listformat/locale-data/uk.js'),
  vi: () => import('@formatjs/intl-listformat/locale-data/vi.js'),
  zh: () => import('@formatjs/intl-listformat/locale-data/zh.js'),
  'zh-Hant': () => import('@formatjs/intl-listformat/locale-data/zh-Hant.js'),
};

const RELATIVE_TIME_FORMATS: Record<string, Load> = {
  ar: () => import('@formatjs/intl-relativetimeformat/locale-data/ar.js'),
  bg: () => import('@formatjs/intl-relativetimeformat/locale-data/bg.js'),
  cs: () => import('@formatjs/intl-relativetimeformat/locale-data/cs.js'),
  da: () => import('@formatjs/intl-relativetimeformat/locale-data/da.js'),
  de: () => import('@formatjs/intl-relativetimeformat/locale-data/de.js'),
  el: () => import('@formatjs/intl-relativetimeformat/locale-data/el.js'),
  en: () => import('@formatjs/intl-relativetimeformat/locale-data/en.js'),
  es: () => import('@formatjs/intl-relativetimeformat/locale-data/es.js'),
  fi: () => import('@formatjs/intl-relativetimeformat/locale-data/fi.js'),
  fr: () => import('@formatjs/intl-relativetimeformat/locale-data/fr.js'),
  hu: () => import('@formatjs/intl-relativetimeformat/locale-data/hu.js'),
  it: () => import('@formatjs/intl-relativetimeformat/locale-data/it.js'),
  ja: () => import('@formatjs/intl-relativetimeformat/locale-data/ja.js'),
  ko: () => import('@formatjs/intl-relativetimeformat/locale-data/ko.js'),
  nl: () => import('@formatjs/intl-relativetimeformat/locale-data/nl.js'),
  no: () => import('@formatjs/intl-relativetimeformat/locale-data/no.js'),
  pl: () => import('@formatjs/intl-relativetimeformat/locale-data/pl.js'),
  pt: () => import('@formatjs/intl-relativetimeformat/locale-data/pt.js'),
  'pt-PT': () => import('@formatjs/intl-relativetimeformat/locale-data/pt-PT.js'),
  ro: () => import('@formatjs/intl-relativetimeformat/locale-data/ro.js'),
  ru: () => import('@formatjs/intl-relativetimeformat/locale-data/ru.js'),
  sk: () => import('@formatjs/intl-relativetimeformat/locale-data/sk.js'),
  sv: () => import('@formatjs/intl-relativetimeformat/locale-data/sv.js'),
  th: () => import('@formatjs/intl-relativetimeformat/locale-data/th.js'),
  tr: () => import('@formatjs/intl-relativetimeformat/locale-data/tr.js'),
  uk: () => import('@formatjs/intl-relativetimeformat/locale-data/uk.js'),
  vi: () => import('@formatjs/intl-relativetimeformat/locale-data/vi.js'),
  zh: () => import('@formatjs/intl-relativetimeformat/locale-data/zh.js'),
  'zh-Hant': () => import('@formatjs/intl-relativetimeformat/locale-data/zh-Hant.js'),
};

/**
 * The locale to format in with the polyfills: the tag itself where its language has data, so that dates keep their
 * region. For any other tag the polyfills would search for a match with `Intl.Locale`, which Hermes lacks.
 */
export function polyfilledLocaleOf(tag: string): string {
  const language = languageOf(tag);
  if (!Object.hasOwn(PLURAL_RULES, language)) return 'en';
  return tag.startsWith(language) ? tag : language;
}

function createLoader(data: Record<string, Load>) {
  const loaded = new Map<string, Promise<unknown>>();
  return async (tag: string): Promise<void> => {
    const form = languageForms(tag).find((form) => Object.hasOwn(data, form)) ?? 'en';
    // A form's data stands for its language, so that English in India isn't overwritten by that of the texts.
    const language = languageOf(form);
    const loading = loaded.get(language) ?? data[form]?.();
    if (!loading) return;
    loaded.set(language, loading);
    try {
      await loading;
    } catch (error) {
      // The next surface tries again.
      loaded.delete(language);
      throw error;
    }
  };
}

// Each language is loaded once. One that isn't supported gets the English data.
export const loadPluralRulesLocaleData = createLoader(PLURAL_RULES);
export const loadNumberFormatLocaleData = createLoader(NUMBER_FORMATS);
/** Loads the data for lists, which durations need too: they are lists of their units. */
export const loadListFormatLocaleData = createLoader(LIST_FORMATS);
export const loadRelativeTimeFormatLocaleData = createLoader(RELATIVE_TIME_FORMATS);
