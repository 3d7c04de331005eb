import type { AutocompleteMatch, AutocompleteProvider } from './types';

/** Infers the caret from an edit: text fields report the new text before the selection. */
export function caretFromEdit(previous: string, next: string): number {
  const most = Math.min(previous.length, next.length);
  let shared = 0;
  while (shared < most && previous.at(-1 - shared) === next.at(-1 - shared)) shared++;
  return next.length - shared;
}

export interface FoundMatches {
  matches: readonly AutocompleteMatch[];
  matchedCursorPosition: number;
}

export function findMatches(
  text: string,
  caret: number,
  providers: readonly AutocompleteProvider[],
  byTab = false,
): FoundMatches | null {
  if (text === '' || providers.length === 0) return null;
  const toWordEnd = text.slice(caret).search(/\s/);
  const end = toWordEnd < 0 ? text.length : caret + toWordEnd;
  const pieces = text.slice(0, end).split(/\s/);
  const typed = pieces.at(-1);
  if (!typed) return null;
  // Japanese keyboards also type these signs in full width.
  const word = typed.replace(/^[＠／]/, (sign) => sign.normalize('NFKC'));
  for (const provider of providers) {
    if (byTab && !provider.canBeTriggeredByTab) continue;
    const found = provider.getMatches(word, byTab, pieces.length - 1);
    if (!found) continue;
    const matches = word === typed ? found : found.map((match) => ({ ...match, current: typed }));
    return byTab && matches.length === 0 ? null : { matches, matchedCursorPosition: end };
  }
  return null;
}

export interface Insertion {
  value: string;
  selectionStart: number;
  selectionEnd: number;
}

export function insertReplacement(
  text: string,
  caret: number,
  { current, replacement, selection }: Pick<AutocompleteMatch, 'current' | 'replacement' | 'selection'>,
): Insertion {
  const found = text.slice(0, caret).lastIndexOf(current);
  const start = found < 0 ? caret : found;
  const after = text.slice(found < 0 ? caret : found + current.length);
  const inserted = after.startsWith(' ') ? replacement : `${replacement} `;
  const selected = selection ? replacement.indexOf(selection) : -1;
  const end = start + inserted.length;
  return {
    value: text.slice(0, start) + inserted + after,
    selectionStart: selected < 0 ? end : start + selected,
    selectionEnd: selected < 0 ? end : start + replacement.length,
  };
}
