import { getDevice } from './state';

/** English in a mirrored layout. */
export const MIRRORED_ENGLISH = 'en-XB';

const RIGHT_TO_LEFT_SCRIPTS = new Set(['Adlm', 'Arab', 'Hebr', 'Nkoo', 'Rohg', 'Syrc', 'Thaa']);

/** The phone's language: that of the browser, unless one is chosen on the desk. */
export const browserLocale = (): string =>
  getDevice().language ?? Intl.DateTimeFormat().resolvedOptions().locale;

/** The direction of the phone's language. */
export function deviceDirection(): 'ltr' | 'rtl' {
  const locale = browserLocale();
  const { script = '' } = new Intl.Locale(locale).maximize();
  return locale === MIRRORED_ENGLISH || RIGHT_TO_LEFT_SCRIPTS.has(script) ? 'rtl' : 'ltr';
}
