/**
 * `npm run texts de` takes over what translators have written and lists what German still lacks, in sheets under
 * `.cache/texts/de/`. Beside a sheet such as `01.txt` the translator writes `01.json`: `{ "id": "translation" }`.
 * Without a language it does so for all, which also removes translations of texts that are gone.
 * A regional form such as "pt-PT" lacks nothing that its language has.
 *
 * No translation gets lost: one that is broken, or whose id is misspelt, waits in `00.json` until it is mended there, or
 * written anew in another sheet. One that was broken in `locales/de.json` stays there, and `npm run lint` names it.
 *
 * A text whose English has changed is listed again in every language; until then its old translations are shown.
 * `npm run texts fits Gates.month` says that all of them fit the new wording.
 */
import { existsSync, mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { pathToFileURL } from 'node:url';
import { isRegional, languageOf } from '#app/platform';
import {
  type Catalogue,
  catalogueFile,
  enterProject,
  PARTS,
  type Part,
  readJson,
  translatedLanguages,
  writeJson,
} from './catalogues';
import { directionMarkFor, faultsOf } from './faults';
import { type PlacedText, readTexts } from './read';
import {
  isOutdated,
  noteFitting,
  noteWordings,
  readWordings,
  type Wordings,
  writeWordings,
} from './wordings';

const SHEET_SIZE = 120;

type Texts = ReadonlyMap<string, Pick<PlacedText, 'text'>>;

/** Adds the translations of known texts to the catalogue. Returns the broken ones by id, each with its faults. */
export function merge(
  language: string,
  texts: Texts,
  written: Catalogue,
  catalogue: Catalogue,
  refused = new Map<string, string>(),
) {
  for (const [id, text] of Object.entries(written)) {
    const english = texts.get(id)?.text;
    if (english === undefined) continue;
    const translation = directionMarkFor(language, text) + text;
    const faults = faultsOf(language, english, translation);
    if (faults.length > 0) refused.set(id, `refused: ${text} (${faults.join('; ')})`);
    else {
      catalogue[id] = translation;
      refused.delete(id);
    }
  }
  return refused;
}

/**
 * Adds what the catalogue had, and then the answers, to a new catalogue. Nothing broken gets lost: answers go to the
 * remainder, and older translations stay. Only what a changed English text has broken leaves the catalogue, so that English
 * shows until somebody mends it.
 */
export function takeOver(
  language: string,
  texts: Texts,
  { written, answers }: Record<'written' | 'answers', Catalogue>,
  hasChanged: (id: string) => boolean,
) {
  const catalogue: Catalogue = {};
  const remainder: Catalogue = {};
  const refused = merge(language, texts, written, catalogue);
  for (const id of refused.keys()) (hasChanged(id) ? remainder : catalogue)[id] = written[id] ?? '';
  merge(language, texts, answers, catalogue, refused);
  for (const [id, answer] of Object.entries(answers)) {
    if (refused.has(id)) remainder[id] = answer;
    else delete remainder[id];
  }
  return { catalogue, refused, remainder };
}

/** Where translations wait that couldn't be taken over. The sheets with higher numbers replace them. */
const REMAINDER = '00.json';

const answersIn = (folder: string): Catalogue =>
  Object.assign(
    {},
    ...(existsSync(folder) ? readdirSync(folder) : [])
      .filter((name) => name.endsWith('.json'))
      .sort()
      .map((name) => readJson(`${folder}/${name}`)),
  );

interface OpenText extends PlacedText {
  hints: (string | undefined)[];
}

/** A text on a sheet: its id and English, and below them what helps to translate it. */
const entryOf = ({ id, text, name, note, hints }: OpenText): string =>
  [
    // The id of a web page's text ends in the text. In messages an apostrophe is written twice.
    id.endsWith(`: ${text}`) ? id : `${id} = ${text.replaceAll("''", '’')}`,
    // Ids such as "1yAcb1" say nothing.
    name && !id.includes('.') && `name: ${name}`,
    note && `note: ${note}`,
    ...hints,
  ]
    .filter(Boolean)
    .join('\n    ');

function writeSheets(folder: string, texts: readonly OpenText[], remainder: Catalogue): void {
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });
  for (let start = 0; start < texts.length; start += SHEET_SIZE) {
    const sheet = texts.slice(start, start + SHEET_SIZE);
    const lines = sheet.map((text, index) =>
      text.file === sheet[index - 1]?.file ? entryOf(text) : `\n# ${text.file}\n${entryOf(text)}`,
    );
    const number = String(start / SHEET_SIZE + 1).padStart(2, '0');
    writeFileSync(`${folder}/${number}.txt`, `${lines.join('\n').trim()}\n`);
  }
  if (Object.keys(remainder).length > 0) writeJson(`${folder}/${REMAINDER}`, remainder);
}

/** `isCleaning` also removes the translations of texts that are gone. */
function update(
  language: string,
  textsOf: Record<Part, Map<string, PlacedText>>,
  wordings: Wordings,
  isCleaning: boolean,
): void {
  const folder = `.cache/texts/${language}`;
  const answers = answersIn(folder);
  const unknown = new Set(Object.keys(answers));
  const remainder: Catalogue = {};
  const catalogues = new Map<string, Catalogue>();
  const open: OpenText[] = [];
  let refusals = 0;

  for (const part of PARTS) {
    const texts = textsOf[part];
    for (const id of texts.keys()) unknown.delete(id);
    const file = catalogueFile(part, language);
    const written = readJson(file);
    const hasChanged = (id: string) => {
      const text = texts.get(id);
      return part === 'app' && text !== undefined && isOutdated(wordings, text, language);
    };
    const { catalogue, refused, ...left } = takeOver(language, texts, { written, answers }, hasChanged);
    Object.assign(remainder, left.remainder);
    refusals += refused.size;
    // While somebody moves code, its texts seem gone. So only a run for all languages removes their translations.
    for (const [id, text] of Object.entries(written)) if (!isCleaning && !texts.has(id)) catalogue[id] = text;
    for (const id of Object.keys(answers)) {
      const text = texts.get(id);
      if (part === 'app' && text && !refused.has(id)) noteFitting(wordings, text, language);
    }

    const inherited = isRegional(language) ? readJson(catalogueFile(part, languageOf(language))) : {};
    for (const [id, translation] of Object.entries(inherited)) {
      if (catalogue[id] === translation) delete catalogue[id];
    }
    catalogues.set(file, catalogue);

    const translated = [...texts.values()].filter(({ id }) => catalogue[id] && !refused.has(id));
    const translations = new Map(translated.map(({ id, text }) => [text, catalogue[id]]));
    for (const text of texts.values()) {
      const own = catalogue[text.id];
      const outdated = part === 'app' && isOutdated(wordings, text, language) ? own : undefined;
      if ((own || inherited[text.id]) && !outdated && !refused.has(text.id)) continue;
      const other = translations.get(text.text);
      open.push({
        ...text,
        hints: [
          refused.get(text.id),
          outdated && `for an earlier wording: ${outdated}`,
          other && other !== outdated ? `elsewhere: ${other}` : undefined,
        ],
      });
    }
  }

  for (const id of unknown) {
    console.error(`No text has the id "${id}". Its translation is kept in ${folder}/${REMAINDER}.`);
    remainder[id] = answers[id] ?? '';
  }
  // Once everything has been read: a file with a comma too many ends the run.
  for (const [file, catalogue] of catalogues) writeJson(file, catalogue);
  writeSheets(folder, open, remainder);
  console.log(`${language}: ${open.length} texts to translate, ${refusals} of them refused. See ${folder}/`);
}

function run([argument, ...ids]: string[]): void {
  const read = (part: Part) => new Map(readTexts(part).map((text) => [text.id, text]));
  const texts = { app: read('app'), web: read('web') };
  const wordings = readWordings();
  try {
    if (argument === 'fits') {
      for (const id of ids) {
        const text = texts.app.get(id);
        if (text) noteFitting(wordings, text);
        else console.error(`No text has the id "${id}".`);
      }
      return;
    }
    noteWordings(wordings, [...texts.app.values()], !argument);
    for (const each of argument ? [argument] : translatedLanguages('app')) {
      update(each, texts, wordings, !argument);
    }
  } finally {
    // Also after a sheet that can't be read: the languages before it are done.
    writeWordings(wordings);
  }
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  enterProject();
  try {
    run(process.argv.slice(2));
  } catch (error) {
    // A comma too many in a sheet is no fault of this script, so its stack would only hide the file's name.
    if (!(error instanceof SyntaxError)) throw error;
    console.error(error.message);
    process.exitCode = 1;
  }
}
