import { act, renderHook } from '@testing-library/react';
import { useState } from 'react';
import { expect, it, vi } from 'vitest';
import { caretFromEdit, findMatches, insertReplacement } from './matching';
import { type AutocompleteMatch, type AutocompleteProvider, AutocompleteType } from './types';
import { useAutocomplete } from './use-autocomplete';

const match = (current: string, replacement: string, selection?: string): AutocompleteMatch => ({
  type: AutocompleteType.Mention,
  current,
  replacement,
  selection,
  renderElement: () => null,
});
/** Completes every word that begins with "@". */
const names: AutocompleteProvider = {
  autocompleteType: AutocompleteType.Mention,
  canBeTriggeredByTab: true,
  getMatches: (word) => (word.startsWith('@') ? [match(word, '@Mira')] : null),
};

it('findMatches finds the whole word that the caret is in, and how many blanks stand before it', () => {
  const getMatches = vi.fn(() => null);
  const search = (text: string, caret: number) => {
    getMatches.mockClear();
    findMatches(text, caret, [{ ...names, getMatches }]);
    return getMatches.mock.calls[0];
  };
  expect(search('hey @mi there', 5)).toEqual(['@mi', false, 1]);
  expect(search('a  b', 4)).toEqual(['b', false, 2]);
  expect(search('hey ', 4)).toBeUndefined();
});

it('findMatches takes a sign in full width for the usual one, and replaces it', () => {
  const mira = match('@mi', '@Mira');
  const getMatches = (word: string) => (word === mira.current ? [mira] : null);
  const found = findMatches('＠mi', 3, [{ ...names, getMatches }]);
  expect(found?.matches).toEqual([{ ...mira, current: '＠mi' }]);
});

it.each([
  ['hey @mi', 7, match('@mi', '@Mira'), 'hey @Mira |'],
  ['@mi there', 3, match('@mi', '@Mira'), '@Mira| there'],
  ['/ba', 3, match('/ba', '/ban [user]', '[user]'), '/ban [[user]] '],
  // The word has changed meanwhile, so the text is left alone.
  ['hey you', 3, match('@mi', '@Mira'), 'hey@Mira| you'],
])('insertReplacement completes %j at %i', (text, caret, chosen, result) => {
  const { value, selectionStart: start, selectionEnd: end } = insertReplacement(text, caret, chosen);
  const marked = start === end ? '|' : `[${value.slice(start, end)}]`;
  expect(value.slice(0, start) + marked + value.slice(end)).toBe(result);
});

it('caretFromEdit infers the caret from an edit', () => {
  expect([caretFromEdit('hello', 'heyllo'), caretFromEdit('hello', 'heo'), caretFromEdit('', 'hi')]).toEqual([
    3, 2, 2,
  ]);
});

it('useAutocomplete follows the viewer’s typing, and resets when the text is changed from outside', () => {
  const { result } = renderHook(() => {
    const [draft, setDraft] = useState('');
    return { draft, setDraft, ...useAutocomplete(draft, setDraft, [names]) };
  });
  act(() => result.current.onChange('hey @m'));
  expect(result.current.matches).toHaveLength(1);
  // Reported again, as by an iPhone's input method.
  act(() => result.current.onChange('hey @m'));
  expect(result.current.matches).toHaveLength(1);
  act(() => result.current.onMatchSelect(match('@m', '@Mira')));
  expect(result.current).toMatchObject({
    draft: 'hey @Mira ',
    matches: null,
    forcedSelection: { start: 10 },
  });

  act(() => result.current.onChange('@m'));
  expect(result.current).toMatchObject({ forcedSelection: null, matches: { length: 1 } });
  act(() => result.current.setDraft('@m Grinny'));
  expect(result.current).toMatchObject({ matches: null, forcedSelection: { start: 9, end: 9 } });
  act(() => result.current.onChange('@m'));
  act(() => result.current.setDraft(''));
  expect(result.current).toMatchObject({ matches: null, forcedSelection: null });
});
