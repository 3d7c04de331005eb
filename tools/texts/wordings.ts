/**
 * Knows which translations were made for an earlier wording of their English text. `locales/wordings.txt` has a line for
 * each text of the app: a hash of its id and wording, and the languages whose translation is older than that.
 */
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { catalogueFile, readJson, translatedLanguages } from './catalogues';
import type { Text } from './read';

type Wording = Pick<Text, 'id' | 'text'>;

/** The languages with an outdated translation, by the text's hash. */
export type Wordings = Map<string, string[]>;

const FILE = 'locales/wordings.txt';

/** Short, for it only has to tell the wordings of one text apart. */
const hashOf = ({ id, text }: Wording) =>
  createHash('sha256').update(`${id} ${text}`).digest('base64url').slice(0, 6);

export function readWordings(): Wordings {
  const lines = existsSync(FILE) ? readFileSync(FILE, 'utf8').trim().split('\n') : [];
  return new Map(lines.map((line) => line.split(' ')).map(([hash = '', ...languages]) => [hash, languages]));
}

export const writeWordings = (wordings: Wordings): void =>
  writeFileSync(
    FILE,
    [...wordings]
      .map(([hash, languages]) => `${[hash, ...languages].join(' ')}\n`)
      .sort()
      .join(''),
  );

/** Whether a translation of the text may no longer fit. A wording that nobody has noted is newer than all of them. */
export const isOutdated = (wordings: Wordings, text: Wording, language: string): boolean =>
  wordings.get(hashOf(text))?.includes(language) ?? true;

/** Notes how the texts read now. `isCleaning` also forgets how they read before. */
export function noteWordings(wordings: Wordings, texts: readonly Wording[], isCleaning: boolean): void {
  const catalogues = translatedLanguages('app').map((language) => ({
    language,
    ids: readJson(catalogueFile('app', language)),
  }));
  const current = new Set(texts.map(hashOf));
  for (const text of texts) {
    const hash = hashOf(text);
    if (wordings.has(hash)) continue;
    wordings.set(
      hash,
      catalogues.filter(({ ids }) => ids[text.id]).map(({ language }) => language),
    );
  }
  for (const hash of isCleaning ? wordings.keys() : []) if (!current.has(hash)) wordings.delete(hash);
}

/** Notes that the text's translation fits again, in one language or in all. */
export function noteFitting(wordings: Wordings, text: Wording, language?: string): void {
  const hash = hashOf(text);
  const others = language ? wordings.get(hash)?.filter((other) => other !== language) : undefined;
  wordings.set(hash, others ?? []);
}
