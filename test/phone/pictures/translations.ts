import { catalogueFile, readJson } from '../../../tools/texts/catalogues';
import { readTexts } from '../../../tools/texts/read';

const PLACEHOLDER = /\{\w+\}/g;

const escapePattern = (text: string) => text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');

/**
 * Finds what the app says for an English text, so that the walks also work in other languages. The same text can have
 * several meanings, and so several translations. Texts that vary with a count are left out.
 */
export function translationsTo(language: string): (text: string) => string[] {
  const catalogue = readJson(catalogueFile('app', language));
  const messages = readTexts('app').flatMap(({ id, text }) => {
    const translation = catalogue[id];
    if (!translation || /\{\w+,/.test(text)) return [];
    const names = [...text.matchAll(PLACEHOLDER)].map(([placeholder]) => placeholder);
    const pattern = text.split(PLACEHOLDER).map(escapePattern).join('(.+)');
    return { translation, names, pattern: new RegExp(`^${pattern}$`, 's') };
  });
  const translate = (text: string) =>
    messages.flatMap(({ translation, names, pattern }) => {
      const match = pattern.exec(text);
      return match ? translation.replace(PLACEHOLDER, (name) => match[names.indexOf(name) + 1] ?? '') : [];
    });

  const known = new Map<string, string[]>();
  return (text) => {
    const translations = known.get(text) ?? translate(text);
    known.set(text, translations);
    return translations;
  };
}
