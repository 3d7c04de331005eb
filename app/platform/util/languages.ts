/** Languages that we keep under another code than phones do: they name Norwegian by its written form, and Cantonese. */
const ALIASES = new Map([
  ['nb', 'no'],
  ['nn', 'no'],
  ['yue', 'zh'],
]);

/** Languages whose readers outside one region share a form of their own. */
const FORMS_ABROAD: Record<string, { home: string; abroad: string }> = {
  es: { home: 'ES', abroad: 'es-419' },
  pt: { home: 'BR', abroad: 'pt-PT' },
};

const TRADITIONAL_CHINESE = /^yue\b|-(Hant|TW|HK|MO)\b/i;

/** The language of a tag such as "pt-BR" or "zh_Hant_TW", by the code under which its data and texts are kept. */
export function languageOf(tag: string): string {
  const language = tag.split(/[-_]/, 1)[0]?.toLowerCase() ?? '';
  return ALIASES.get(language) ?? language;
}

/**
 * A locale as a tag that `Intl` accepts. Phones also write "zh_Hant_TW", "zh_TW_#Hant", and "en-US@rg=gbzzzz" where the
 * viewer has changed the region.
 */
export function toLanguageTag(locale: string): string {
  const scriptSecond = locale.replace(/^([a-z]+)(\w*?)_+#([A-Z][a-z]{3}).*/, '$1_$3$2');
  for (const tag of [scriptSecond.replaceAll('_', '-').split('@', 1)[0], languageOf(locale)]) {
    try {
      const [known] = Intl.getCanonicalLocales(tag);
      if (known) return known;
    } catch {
      // Not a tag: try less of it.
    }
  }
  return 'en';
}

/**
 * The forms of a language that suit a tag's readers, the closest first: "es-MX", "es-419" and "es" for "es-MX". Texts
 * and formats that lack in one form are in a later one.
 */
export function languageForms(tag: string): string[] {
  const language = languageOf(tag);
  const [, region] = /^[^-]+(?:-[a-z]{4})?-([a-z]{2}|\d{3})\b/i.exec(tag) ?? [];
  const forms = [language];
  if (language === 'zh' && TRADITIONAL_CHINESE.test(tag) && !/-Hans\b/i.test(tag)) forms.unshift('zh-Hant');
  const shared = FORMS_ABROAD[language];
  if (shared && region && region !== shared.home) forms.unshift(shared.abroad);
  if (region) forms.unshift(`${language}-${region}`);
  return [...new Set(forms)];
}

/** Whether texts are kept only where they differ from the language's: so they are for "es-419", but not for "zh-Hant". */
export const isRegional = (form: string): boolean => /-([A-Z]{2}|\d{3})$/.test(form);

/** The forms whose texts a tag's readers need, the closest first. */
export function textForms(tag: string): string[] {
  const forms = languageForms(tag);
  return forms.slice(0, forms.findIndex((form) => !isRegional(form)) + 1);
}

/**
 * The tag to format numbers and dates with. Names, scores and codes come with Latin digits, so all in Arabic have them. Some
 * phones have an Islamic calendar for it, in which the months of a date of birth would be others.
 */
export const formatTagOf = (tag: string): string =>
  languageOf(tag) === 'ar' ? `${tag.split('-u-', 1)[0]}-u-ca-gregory-nu-latn` : tag;

/** A language that shows English in brackets, so that a text without a message id stands out. Only the browser has it. */
export const PSEUDO_LANGUAGE = 'en-XA';

export const toPseudoText = (text: string): string => `⟦${text}⟧`;
