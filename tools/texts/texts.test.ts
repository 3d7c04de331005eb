// @vitest-environment node
import { expect, it } from 'vitest';
import { catalogueFile, readJson } from './catalogues';
import { faultsOf } from './faults';
import { textsOf } from './read';
import { merge, takeOver } from './translate';
import { isOutdated, noteFitting, noteWordings, type Wordings } from './wordings';

it('textsOf finds the texts of objects and elements, however they are written', () => {
  const code = `
    const END = 'again';
    const messages = defineMessages({
      a: { id: 'A.a', defaultMessage: 'Try ' + END },
      // Of birth.
      b: { defaultMessage: \`Don't\`, id: 'A.b', description: 'x' },
    });
    const Title = () => <FormattedMessage id="A.c" defaultMessage={'{count} views'} values={{ id: 'x' }} />;
  `;
  expect(textsOf(code, 'app')).toMatchObject([
    { id: 'A.a', text: 'Try again', name: 'a', line: 4 },
    { id: 'A.b', text: "Don't", name: 'b', note: 'Of birth.' },
    { id: 'A.c', text: '{count} views' },
  ]);
});

it("textsOf finds the texts of a web page's calls", () => {
  const code = `
    const OWNER = { _: 'Page' };
    const texts = () => [formatMessage('Close', OWNER), formatMessage('{n} gifts', { n }, { _: 'Gifts' })];
  `;
  expect(textsOf(code, 'web')).toMatchObject([
    { id: 'Page: Close', text: 'Close' },
    { id: 'Gifts: {n} gifts', text: '{n} gifts' },
  ]);
});

it('textsOf refuses an id that it cannot read, since nobody would get the text to translate', () => {
  const code = `const notice = (name, defaultMessage) => ({ id: 'A.' + name, defaultMessage });`;
  expect(() => textsOf(code, 'app')).toThrow('line 1');
});

const VIEWERS = '{count, plural, one {{viewers} viewer} other {{viewers} viewers}}';

it.each([
  ['de', '{name} is live', '{name} ist live', undefined],
  ['de', '{name} is live', 'Jemand ist live', 'lacks {name}'],
  ['de', 'Live', '{name} ist live', 'has {name}'],
  ['de', '<b>{name}</b> left', '{name} ist weg', 'lacks <b>'],
  ['de', 'Get Zibs', 'Hol dir welche', 'lacks Zibs'],
  ['ar', "'<'hidden>", '’‹’مخفية>', "lacks '<'"],
  ['de', 'Live', 'Live ', 'space'],
  ['de', 'Live', '{name', 'can’t be read'],
  ['fr', '{name} is live', "L'{name} est en direct", 'apostrophe'],
  ['ru', VIEWERS, '{count, plural, one {{viewers} зритель} other {{viewers} зрителя}}', '"many"'],
  ['ja', VIEWERS, '{count, plural, other {視聴者{viewers}人}}', undefined],
  ['ar', 'Zelvane, level {level}', 'Zelvane، المستوى {level}', 'U+200F'],
  ['ar', '{name} is live', '{name} في بث مباشر', undefined],
  ['de', '{kind, select, day {Today} other {Ever}}', '{kind, select, other {Immer}}', 'lacks {kind, select'],
])('in %s, "%s" as "%s": %s', (language, english, translation, fault) => {
  const faults = faultsOf(language, english, translation);
  if (fault) expect(faults).toContainEqual(expect.stringContaining(fault));
  else expect(faults).toEqual([]);
});

it('merge takes whole translations, and names what is wrong with the others', () => {
  const texts = new Map([
    ['A.train', { text: 'Zelvane, level {level}' }],
    ['A.live', { text: '{name} is live' }],
  ]);
  const catalogue = {};
  const refused = merge(
    'ar',
    texts,
    { 'A.train': 'Zelvane، {level}', 'A.live': 'مباشر', 'A.old': 'x' },
    catalogue,
  );
  expect(catalogue).toEqual({ 'A.train': '\u200fZelvane، {level}' });
  expect([...refused]).toEqual([['A.live', expect.stringContaining('lacks {name}')]]);
});

it('takeOver loses no translation, however broken', () => {
  const texts = new Map(['a', 'b', 'c', 'd'].map((id) => [id, { text: '{name} is live' }]));
  const written = { a: 'alt', b: 'alt', c: '{wer} ist live' };
  const answers = { a: '{name} ist live', d: '{name' };
  const { catalogue, remainder } = takeOver('de', texts, { written, answers }, (id) => id === 'c');
  expect(catalogue).toEqual({ a: '{name} ist live', b: 'alt' });
  expect(remainder).toEqual({ c: '{wer} ist live', d: '{name' });
});

it('a changed English text outdates its translations, until each has been renewed', () => {
  const [id = ''] = Object.keys(readJson(catalogueFile('app', 'de')));
  const [before, now] = [
    { id, text: 'More' },
    { id, text: 'More options' },
  ];
  const wordings: Wordings = new Map();
  const outdated = () => ['de', 'fr'].filter((language) => isOutdated(wordings, now, language));
  noteFitting(wordings, before);
  expect(outdated()).toEqual(['de', 'fr']);
  noteWordings(wordings, [now], false);
  expect(outdated()).toEqual(['de', 'fr']);
  noteFitting(wordings, now, 'de');
  expect(outdated()).toEqual(['fr']);
  noteFitting(wordings, now);
  expect(outdated()).toEqual([]);
});
