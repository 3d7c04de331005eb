export interface BroadcasterLanguage {
  code: string;
  label: string;
}

/** The localised labels of the two entries that have no name of their own. */
export interface LanguageLabels {
  asl: string;
  other: string;
}

/** Each language under its own name, so these labels aren't translated. */
const NATIVE_LANGUAGES: readonly BroadcasterLanguage[] = [
  { code: 'en', label: 'English' },
  { code: 'bg', label: 'Български' },
  { code: 'zh', label: '中文' },
  { code: 'zh-hk', label: '粵語' },
  { code: 'cs', label: 'Čeština' },
  { code: 'da', label: 'Dansk' },
  { code: 'nl', label: 'Nederlands' },
  { code: 'fi', label: 'Suomi' },
  { code: 'fr', label: 'Français' },
  { code: 'de', label: 'Deutsch' },
  { code: 'el', label: 'Ελληνικά' },
  { code: 'hu', label: 'Magyar' },
  { code: 'it', label: 'Italiano' },
  { code: 'ja', label: '日本語' },
  { code: 'ko', label: '한국어' },
  { code: 'no', label: 'Norsk' },
  { code: 'pl', label: 'Polski' },
  { code: 'pt', label: 'Português' },
  { code: 'ro', label: 'Română' },
  { code: 'ru', label: 'Русский' },
  { code: 'sk', label: 'Slovenčina' },
  { code: 'es', label: 'Español' },
  { code: 'sv', label: 'Svenska' },
  { code: 'th', label: 'ภาษาไทย' },
  { code: 'tr', label: 'Türkçe' },
  { code: 'vi', label: 'Tiếng Việt' },
  { code: 'ar', label: 'العربية' },
  { code: 'ca', label: 'Català' },
  { code: 'hi', label: 'मानक हिन्दी' },
  { code: 'id', label: 'Bahasa Indonesia' },
  { code: 'ms', label: 'بهاس ملايو' },
  { code: 'tl', label: 'Tagalog' },
  { code: 'uk', label: 'Українська' },
];

export const BROADCASTER_LANGUAGE_CODES: ReadonlySet<string> = new Set([
  ...NATIVE_LANGUAGES.map(({ code }) => code),
  'asl',
  'other',
]);

export const getNativeOrderedLanguages = ({ asl, other }: LanguageLabels): BroadcasterLanguage[] => [
  ...NATIVE_LANGUAGES,
  { code: 'asl', label: asl },
  { code: 'other', label: other },
];

export const getBroadcasterLanguage = (code: string, labels: LanguageLabels) =>
  getNativeOrderedLanguages(labels).find((language) => language.code === code);

/** The language filter that a device starts with. English devices start unfiltered. */
export function broadcasterLanguageForLocale(locale: string | null | undefined): string | undefined {
  const tag = locale?.toLowerCase() ?? '';
  const [language = ''] = tag.split('-');
  if (language === 'en') return undefined;
  return [tag, language].find((code) => BROADCASTER_LANGUAGE_CODES.has(code));
}

/** Language codes as GraphQL variables spell them: "zh-hk" is "ZH_HK". */
export const languageCodesToEnum = (codes: readonly string[]): string[] =>
  codes.map((code) => code.toUpperCase().replaceAll('-', '_'));
