/** Finds what is broken in a translation. */
import { type MessageFormatElement, parse, TYPE } from '@formatjs/icu-messageformat-parser';
import { directionOf, RLM } from '#app/platform';

/** Names that are the same in every language. */
const NAMES = [
  'Aurix',
  'Corvale',
  'Lofter',
  'Nimbo',
  'Orvane',
  'Pelko',
  'Plexon',
  'Promtide',
  'Rur Idud',
  'Snoozle',
  'Trovik',
  'Velpar',
  'Vexora',
  'VodeDer',
  'Wispling',
  'Zelvane',
  'Zibs',
];

/** The quotes with which a message shows these characters. Without them, '<' begins a tag. */
const ESCAPES = ["'<'", "'{'"];

const LATIN_START = /^(?:<\w+>|[^\p{L}{<])*\p{Script=Latin}/u;

/** The mark with which a text in a right-to-left language must begin, if its first letter is a Latin one. */
export const directionMarkFor = (language: string, translation: string): string =>
  directionOf(language) === 'rtl' && !translation.startsWith(RLM) && LATIN_START.test(translation) ? RLM : '';

const pluralForms = new Map<string, string[]>();

/**
 * The plural forms that whole numbers up to 200 need. French and Spanish have one more for millions, which may be left
 * out.
 */
function pluralFormsOf(language: string): string[] {
  let forms = pluralForms.get(language);
  if (!forms) {
    const rules = new Intl.PluralRules(language);
    forms = [...new Set(Array.from({ length: 201 }, (_, count) => rules.select(count)))];
    pluralForms.set(language, forms);
  }
  return forms;
}

interface Parts {
  /** What a translation must keep: placeholders, tags, and what a select chooses from. */
  kept: Set<string>;
  /** The forms of each plural. */
  plurals: [name: string, forms: string[]][];
}

function partsOf(elements: MessageFormatElement[], parts: Parts = { kept: new Set(), plurals: [] }): Parts {
  for (const element of elements) {
    if (element.type === TYPE.literal || element.type === TYPE.pound) continue;
    const isTag = element.type === TYPE.tag;
    parts.kept.add(isTag ? `<${element.value}>` : `{${element.value}}`);
    if (isTag) partsOf(element.children, parts);
    if (element.type !== TYPE.select && element.type !== TYPE.plural) continue;
    const cases = Object.keys(element.options);
    if (element.type === TYPE.plural) parts.plurals.push([element.value, cases]);
    else parts.kept.add(`{${element.value}, select, ${cases.sort().join(' ')}}`);
    for (const option of Object.values(element.options)) partsOf(option.value, parts);
  }
  return parts;
}

const isPlain = (text: string) => !/[{<]/.test(text);

function structureFaults(language: string, english: string, translation: string): string[] {
  if (isPlain(english) && isPlain(translation)) return [];
  const wanted = partsOf(parse(english)).kept;
  const { kept, plurals } = partsOf(parse(translation));
  return [
    ...[...wanted].filter((part) => !kept.has(part)).map((part) => `lacks ${part}`),
    ...[...kept]
      .filter((part) => !wanted.has(part))
      .map((part) => `has ${part}, which the English text lacks`),
    ...plurals.flatMap(([name, forms]) =>
      pluralFormsOf(language)
        .filter((form) => !forms.includes(form))
        .map((form) => `{${name}} lacks the form "${form}"`),
    ),
  ];
}

/** What is wrong with a translation; empty if it may be shown. */
export function faultsOf(language: string, english: string, translation: string): string[] {
  const faults = [...NAMES, ...ESCAPES]
    .filter((part) => english.includes(part) && !translation.includes(part))
    .map((part) => `lacks ${part}`);
  // An apostrophe before a placeholder turns it into plain text. Only '<' and '{' mean to do that.
  if (translation.replace(/'[<{]'/g, '').includes("'")) faults.push('has a straight apostrophe: write ’');
  if (directionMarkFor(language, translation)) faults.push('begins with a Latin letter: put U+200F in front');
  if (translation !== translation.trim()) faults.push('begins or ends with a space');
  try {
    faults.push(...structureFaults(language, english, translation));
  } catch (error) {
    faults.push(`can’t be read: ${(error as Error).message}`);
  }
  return faults;
}
