import { getDevice } from './state';

const RIGHT_TO_LEFT_SCRIPTS = new Set(['Adlm', 'Arab', 'Hebr', 'Nkoo', 'Rohg', 'Syrc', 'Thaa']);

/** The direction of the phone's language: that of the browser, unless the desk's switch is on. */
export function deviceDirection(): 'ltr' | 'rtl' {
  const { script = '' } = new Intl.Locale(Intl.DateTimeFormat().resolvedOptions().locale).maximize();
  return getDevice().isRightToLeft || RIGHT_TO_LEFT_SCRIPTS.has(script) ? 'rtl' : 'ltr';
}
