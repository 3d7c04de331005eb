import { useMemo } from 'react';
import { useChannel } from '#app/theatre-session';
import {
  type AutocompleteProvider,
  chatterLookupOf,
  createEmoteProvider,
  createMentionProvider,
} from '../autocomplete';
import { useTheatreChatCoordinationContext } from '../room';
import { useUsableEmotes } from './use-usable-emotes';

/** The composer's suggestions: mentions, emotes and, when a provider is given, commands. */
export function useSuggestionProviders(commandProvider: AutocompleteProvider | null) {
  const { chatStore, canSend } = useTheatreChatCoordinationContext();
  const emotes = useUsableEmotes(chatStore, useChannel().id, canSend);
  return useMemo(
    () => [
      ...(commandProvider ? [commandProvider] : []),
      createMentionProvider(chatterLookupOf(() => chatStore.getState().getActiveChatters())),
      createEmoteProvider(emotes),
    ],
    [commandProvider, chatStore, emotes],
  );
}
