/*
 * Lists the languages a broadcast can have, finds one by its code, and sorts them for the language
 * of the page. Two further entries, which are not in the constant list, are appended for both the
 * lookup and the sorting.
 */
import { formatMessage, pageCore } from '#web/platform';

export interface BroadcastLanguage {
  code: string;
  /** The language's name, written in the language itself. */
  label: string;
}

export const BROADCAST_LANGUAGES: readonly BroadcastLanguage[] = [
  { code: 'ar', label: 'العربية' },
  { code: 'bg', label: 'Български' },
  { code: 'ca', label: 'Català' },
  { code: 'cs', label: 'Čeština' },
  { code: 'da', label: 'Dansk' },
  { code: 'de', label: 'Deutsch' },
  { code: 'el', label: 'Ελληνικά' },
  { code: 'en', label: 'English' },
  { code: 'es', label: 'Español' },
  { code: 'fi', label: 'Suomi' },
  { code: 'fr', label: 'Français' },
  { code: 'hi', label: 'मानक हिन्दी' },
  { code: 'hu', label: 'Magyar' },
  { code: 'id', label: 'Bahasa Indonesia' },
  { code: 'it', label: 'Italiano' },
  { code: 'ja', label: '日本語' },
  { code: 'ko', label: '한국어' },
  { code: 'ms', label: 'بهاس ملايو' },
  { code: 'nl', label: 'Nederlands' },
  { code: 'no', label: 'Norsk' },
  { code: 'pl', label: 'Polski' },
  { code: 'pt', label: 'Português' },
  { code: 'ro', label: 'Română' },
  { code: 'ru', label: 'Русский' },
  { code: 'sk', label: 'Slovenčina' },
  { code: 'sv', label: 'Svenska' },
  { code: 'th', label: 'ภาษาไทย' },
  { code: 'tl', label: 'Tagalog' },
  { code: 'tr', label: 'Türkçe' },
  { code: 'uk', label: 'Українська' },
  { code: 'vi', label: 'Tiếng Việt' },
  { code: 'zh', label: '中文' },
  { code: 'zh-hk', label: '粵語' },
];

/**
 * A function and not a constant, so that the text of "Other" is formatted at each call and not
 * once on import.
 */
const furtherEntries = (): BroadcastLanguage[] => [
  { code: 'asl', label: 'American Sign Language' },
  { code: 'other', label: formatMessage('Other', { _: 'broadcaster-languages' }) },
];

/**
 * The code must match exactly: "pt" is found, while "pt-br" gives undefined.
 */
export const findBroadcastLanguage = (code: string): BroadcastLanguage | undefined =>
  [...BROADCAST_LANGUAGES, ...furtherEntries()].find((language) => language.code === code);

/** The page's language, then English, then the rest by label; sign language and "Other" come last. */
export function getSortedBroadcastLanguages(): BroadcastLanguage[] {
  const pageLanguage = pageCore.intl.getLanguageCode();
  function rankOf({ code }: BroadcastLanguage): number {
    // English has rank 1 even on an English page. It still comes first there, since no other code
    // then gets rank 0.
    if (code === 'en') return 1;
    // Only the part before the hyphen counts, so "zh-hk" is compared as "zh". A page in "zh-hant"
    // thus puts both Chinese entries first, and one in "pt-br" puts "pt" first.
    return pageLanguage.startsWith(code.replace(/-.*/, '')) ? 0 : 2;
  }
  // Sorts a copy, as the constant list is shared. Labels of equal rank compare by character code
  // and not by alphabet, so "Čeština" comes after "Türkçe".
  const sorted = [...BROADCAST_LANGUAGES].sort(
    (a, b) => rankOf(a) - rankOf(b) || (a.label < b.label ? -1 : 1),
  );
  return [...sorted, ...furtherEntries()];
}
