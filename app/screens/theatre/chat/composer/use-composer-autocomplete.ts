import { useCallback, useState } from 'react';
import { type AnalyticsClient, keyboard, useLatestRef } from '#app/platform';
import {
  type AutocompleteMatch,
  type AutocompleteProvider,
  AutocompleteType,
  useAutocomplete,
} from '../autocomplete';
import type { SendAction } from './analytics';

const START_CHARACTERS: Record<AutocompleteType, string> = {
  [AutocompleteType.Command]: '/',
  [AutocompleteType.Emote]: ':',
  [AutocompleteType.Hashtag]: '#',
  [AutocompleteType.Mention]: '@',
};

export const buildCompletedSuggestionProps = ({
  type,
  completedText,
  source,
  channelLogin,
}: {
  type: AutocompleteType;
  completedText: string;
  source: string;
  channelLogin?: string | null;
}) => ({
  ...(typeof channelLogin === 'string' && { channel: channelLogin }),
  completed_text: completedText,
  source,
  start_character: START_CHARACTERS[type],
});

interface ComposerAutocompleteInput {
  draft: string;
  setDraft(draft: string): void;
  /** Returns the text by now, which may not have rendered yet. */
  readDraft(): string;
  providers: readonly AutocompleteProvider[];
  onSend(sendAction: SendAction, draft: string): void;
  onInputBlur?(): void;
  /** Whether nothing can be written now. */
  inputBlocked?: boolean;
  allowEmptySend?: boolean;
  onCompleteSuggestion?(match: AutocompleteMatch): void;
}

export function useComposerAutocomplete(input: ComposerAutocompleteInput) {
  const { draft, setDraft, providers, inputBlocked = false, onCompleteSuggestion } = input;
  const engine = useAutocomplete(draft, setDraft, providers, onCompleteSuggestion);
  const { reset } = engine;
  const [wasBlocked, setWasBlocked] = useState(inputBlocked);
  if (wasBlocked !== inputBlocked) {
    setWasBlocked(inputBlocked);
    if (inputBlocked && engine.matches) reset();
  }
  const latest = useLatestRef(input);
  const submit = useCallback(
    (sendAction: SendAction) => {
      reset();
      const { readDraft, allowEmptySend, onSend } = latest.current;
      const draft = readDraft();
      if (allowEmptySend || draft.trim() !== '') onSend(sendAction, draft);
      else keyboard().dismiss();
    },
    [latest, reset],
  );
  return {
    matches: inputBlocked ? null : engine.matches,
    activeMatch: engine.activeMatch,
    onKey: engine.onKey,
    forcedSelection: engine.forcedSelection,
    onDraftChange: engine.onChange,
    onMatchSelect: engine.onMatchSelect,
    handleSubmitEditing: useCallback(() => submit('enter'), [submit]),
    handleSendPress: useCallback(() => submit('click'), [submit]),
    handleInputBlur: useCallback(() => {
      reset();
      latest.current.onInputBlur?.();
    }, [latest, reset]),
    handleKeyboardDismiss: reset,
  };
}

/** The composer's autocomplete for chat, which also tracks each accepted suggestion. */
export function useChatComposerAutocomplete({
  channelLogin,
  track,
  ...input
}: Omit<ComposerAutocompleteInput, 'onCompleteSuggestion'> & {
  channelLogin?: string | null;
  track: AnalyticsClient['track'];
}) {
  const onCompleteSuggestion = useCallback(
    ({ type, replacement }: AutocompleteMatch) =>
      track(
        'chat-completed-suggestion',
        buildCompletedSuggestionProps({ type, completedText: replacement, source: 'chat', channelLogin }),
      ),
    [track, channelLogin],
  );
  return useComposerAutocomplete({ ...input, onCompleteSuggestion });
}
