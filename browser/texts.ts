import { textForms } from '#app/platform';
import { browserLocale } from './device';

const CATALOGUES = import.meta.glob('../locales/*.json');

const fileOf = (language: string) => `../locales/${language}.json`;

/** The languages that have translations, and the regional forms. */
export const TRANSLATED_LANGUAGES = Object.keys(CATALOGUES).map(
  (file) => /([\w-]+)\.json$/.exec(file)?.[1] ?? '',
);

/** Fetches the phone's language beside the app's code, which would ask for it only when it runs. */
export function preloadTexts(): void {
  // The app handles a failure when it loads the same texts.
  for (const form of textForms(browserLocale())) void CATALOGUES[fileOf(form)]?.().catch(() => {});
}
