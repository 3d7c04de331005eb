type Load = () => Promise<unknown>;

// Written out, for bundlers only follow imports that they can read.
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

const NUMBER_FORMATS: Record<string, Load> = {
  ar: () => import('@formatjs/intl-numberformat/locale-data/ar.js'),
  bg: () => import('@formatjs/intl-numberformat/locale-data/bg.js'),
  cs: () => import('@formatjs/intl-numberformat/locale-data/cs.js'),
  da: () => import('@formatjs/intl-numberformat/locale-data/da.js'),
  de: () => import('@formatjs/intl-numberformat/locale-data/de.js'),
  el: () => import('@formatjs/intl-numberformat/locale-data/el.js'),
  en: () => import('@formatjs/intl-numberformat/locale-data/en.js'),
  es: () => import('@formatjs/intl-numberformat/locale-data/es.js'),
  fi: () => import('@formatjs/intl-numberformat/locale-data/fi.js'),
  fr: () => import('@formatjs/intl-numberformat/locale-data/fr.js'),
  hu: () => import('@formatjs/intl-numberformat/locale-data/hu.js'),
  it: () => import('@formatjs/intl-numberformat/locale-data/it.js'),
  ja: () => import('@formatjs/intl-numberformat/locale-data/ja.js'),
  ko: () => import('@formatjs/intl-numberformat/locale-data/ko.js'),
  nl: () => import('@formatjs/intl-numberformat/locale-data/nl.js'),
  no: () => import('@formatjs/intl-numberformat/locale-data/no.js'),
  pl: () => import('@formatjs/intl-numberformat/locale-data/pl.js'),
  pt: () => import('@formatjs/intl-numberformat/locale-data/pt.js'),
  ro: () => import('@formatjs/intl-numberformat/locale-data/ro.js'),
  ru: () => import('@formatjs/intl-numberformat/locale-data/ru.js'),
  sk: () => import('@formatjs/intl-numberformat/locale-data/sk.js'),
  sv: () => import('@formatjs/intl-numberformat/locale-data/sv.js'),
  th: () => import('@formatjs/intl-numberformat/locale-data/th.js'),
  tr: () => import('@formatjs/intl-numberformat/locale-data/tr.js'),
  uk: () => import('@formatjs/intl-numberformat/locale-data/uk.js'),
  vi: () => import('@formatjs/intl-numberformat/locale-data/vi.js'),
  zh: () => import('@formatjs/intl-numberformat/locale-data/zh.js'),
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
  ro: () => import('@formatjs/intl-relativetimeformat/locale-data/ro.js'),
  ru: () => import('@formatjs/intl-relativetimeformat/locale-data/ru.js'),
  sk: () => import('@formatjs/intl-relativetimeformat/locale-data/sk.js'),
  sv: () => import('@formatjs/intl-relativetimeformat/locale-data/sv.js'),
  th: () => import('@formatjs/intl-relativetimeformat/locale-data/th.js'),
  tr: () => import('@formatjs/intl-relativetimeformat/locale-data/tr.js'),
  uk: () => import('@formatjs/intl-relativetimeformat/locale-data/uk.js'),
  vi: () => import('@formatjs/intl-relativetimeformat/locale-data/vi.js'),
  zh: () => import('@formatjs/intl-relativetimeformat/locale-data/zh.js'),
};

/** The language of a tag such as "pt-BR" or "zh_Hant_TW". */
const languageOf = (tag: string): string => tag.split(/[-_]/, 1)[0]?.toLowerCase() ?? '';

/**
 * A locale as a tag that `Intl` accepts. Phones also write "zh_Hant_TW", and "en-US@rg=gbzzzz" where the viewer has
 * changed the region.
 */
export function toLanguageTag(locale: string): string {
  for (const tag of [locale.replaceAll('_', '-').split('@', 1)[0], languageOf(locale)]) {
    try {
      const [known] = Intl.getCanonicalLocales(tag);
      if (known) return known;
    } catch {
      // Not a tag: try less of it.
    }
  }
  return 'en';
}

/** Language codes whose data has another name: phones name Norwegian by its written form. */
const ALIASES = new Map([
  ['nb', 'no'],
  ['nn', 'no'],
]);

/** The language whose data is loaded for a tag: its own, or English where we ship none. */
function dataLanguageOf(tag: string): string {
  const language = ALIASES.get(languageOf(tag)) ?? languageOf(tag);
  return Object.hasOwn(PLURAL_RULES, language) ? language : 'en';
}

/**
 * The locale to format in with the polyfills: the tag itself where its language has data, so that dates keep their
 * region. For any other tag the polyfills would search for a match with `Intl.Locale`, which Hermes lacks.
 */
export function polyfilledLocaleOf(tag: string): string {
  const language = dataLanguageOf(tag);
  return language === languageOf(tag) ? tag : language;
}

function createLoader(data: Record<string, Load>) {
  const loaded = new Map<string, Promise<unknown>>();
  return async (tag: string): Promise<void> => {
    const language = dataLanguageOf(tag);
    const loading = loaded.get(language) ?? data[language]?.();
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
