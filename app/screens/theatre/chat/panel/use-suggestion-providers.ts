/*
 * Builds the list of autocomplete providers and keeps the same array until the command provider,
 * the chat store or the emote suggestions change. Mentions get a function instead of a list of
 * chatters, so a new chatter doesn't rebuild the providers.
 */
import { useMemo } from 'react';
import {
  type AutocompleteProvider,
  chatterLookupOf,
  createEmoteProvider,
  createMentionProvider,
} from '../autocomplete';
import { useChatInputData } from '../input-data';
import { useTheatreChatCoordinationContext } from '../room';

/** The composer's suggestions: mentions, emotes and, when a provider is given, commands. */
export function useSuggestionProviders(commandProvider: AutocompleteProvider | null) {
  const { chatStore } = useTheatreChatCoordinationContext();
  const { emotes } = useChatInputData((data) => ({ emotes: data.emoteSuggestions }));
  return useMemo(
    () => [
      ...(commandProvider ? [commandProvider] : []),
      createMentionProvider(chatterLookupOf(() => chatStore.getState().getActiveChatters())),
      createEmoteProvider(emotes),
    ],
    [commandProvider, chatStore, emotes],
  );
}
