import { useCallback, useState } from 'react';
import { useKeyedState, useLatestRef } from '#app/platform';
import { caretFromEdit, type FoundMatches, findMatches, insertReplacement } from './matching';
import type { AutocompleteMatch, AutocompleteProvider, TextSelection } from './types';

/** Offers completions for the word at the caret. `setDraft` is called on every change. */
export function useAutocomplete(
  draft: string,
  setDraft: (draft: string) => void,
  providers: readonly AutocompleteProvider[],
  onCompleteSuggestion?: (match: AutocompleteMatch) => void,
) {
  const [found, setFound] = useState<FoundMatches | null>(null);
  // The same object until the next edit: a text field applies each new one.
  const [forcedSelection, setForcedSelection] = useState<TextSelection | null>(null);
  const [written, setWritten] = useState(draft);
  // The draft was changed from outside, so the matches are stale.
  if (draft !== written) {
    setWritten(draft);
    setFound(null);
    setForcedSelection(draft === '' ? null : { start: draft.length, end: draft.length });
  }

  /** The match that the arrow keys have reached. */
  const [activeMatch, setActiveMatch] = useKeyedState<AutocompleteMatch | null>(found, null);

  const latest = useLatestRef({ draft, setDraft, providers, found, onCompleteSuggestion });
  const write = useCallback(
    (text: string) => {
      setWritten(text);
      latest.current.setDraft(text);
    },
    [latest],
  );
  const onChange = useCallback(
    (text: string) => {
      const { draft, providers } = latest.current;
      const caret = caretFromEdit(draft, text);
      write(text);
      setForcedSelection(null);
      // An iPhone also reports a text whose look alone has changed, such as a Japanese word that the viewer has confirmed.
      if (text !== draft) setFound(findMatches(text, caret, providers));
    },
    [latest, write],
  );
  const onMatchSelect = useCallback(
    (match: AutocompleteMatch) => {
      const { draft, found, onCompleteSuggestion } = latest.current;
      const caret = found?.matchedCursorPosition ?? draft.length;
      const { value, selectionStart, selectionEnd } = insertReplacement(draft, caret, match);
      write(value);
      setForcedSelection({ start: selectionStart, end: selectionEnd });
      setFound(null);
      onCompleteSuggestion?.(match);
    },
    [latest, write],
  );
  const reset = useCallback(() => setFound(null), []);
  const matches = found?.matches ?? null;

  /** Arrows move through the matches, and Tab or Enter accepts one. Returns whether the key was used. */
  function onKey(key: string): boolean {
    if (!matches?.length) return false;
    if (key === 'ArrowDown' || key === 'ArrowUp') {
      const index = activeMatch ? matches.indexOf(activeMatch) : -1;
      const next = key === 'ArrowDown' ? (index + 1) % matches.length : Math.max(index, 0) - 1;
      setActiveMatch(matches.at(next) ?? null);
      return true;
    }
    // Enter still sends the draft as typed, unless the viewer has moved to a match.
    const accepted = (key === 'Tab' && (activeMatch ?? matches[0])) || (key === 'Enter' && activeMatch);
    if (accepted) onMatchSelect(accepted);
    return Boolean(accepted);
  }
  return { matches, activeMatch, forcedSelection, onChange, onKey, onMatchSelect, reset };
}
