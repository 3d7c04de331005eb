import { useApolloClient } from '@apollo/client/react';
import type { ChatStore } from '#app/chat';
import { rereadIntoCache } from '#app/graphql';
import { CHAT_MODERATOR_STRIKE_STATUS_QUERY, foldModerationAction } from '#app/moderation/operations';
import { NO_FIRST_RESPONSE, type ViewerId } from '#app/platform';
import {
  chatModerationActions,
  moderationActionsStrikeStatus,
  modLog,
  usePubsubTopicOptional,
  usePushedFact,
} from '#app/pubsub';
import { getStorageValue } from '#app/storage';
import { showsModerationActions } from '../room';

/**
 * Tells a moderator what the channel's moderators do: on the messages that they remove, in lines of their own, and in the
 * message menu, which reads a chatter's strikes from the cache.
 */
export function useModerationFeed(
  chatStore: ChatStore,
  channelID: string | undefined,
  moderatorID: ViewerId | false,
): void {
  const client = useApolloClient();
  const { cache } = client;
  usePubsubTopicOptional(chatModerationActions(moderatorID, channelID), ({ moderatorUserID: _, ...action }) =>
    chatStore.getState().applyModerationAction(action),
  );
  usePushedFact(moderationActionsStrikeStatus(moderatorID, channelID), {
    fold(action) {
      if (!channelID) return;
      const variables = { channelID, targetUserID: action.targetUserID };
      const query = { query: CHAT_MODERATOR_STRIKE_STATUS_QUERY, variables };
      if (cache.readQuery(query) && foldModerationAction(cache, action, channelID))
        rereadIntoCache(client, query);
    },
    query: {
      ...NO_FIRST_RESPONSE,
      // Whose strikes have changed isn't known, so the menu queries them again.
      async refetch() {
        cache.evict({ id: 'ROOT_QUERY', fieldName: 'chatModeratorStrikeStatus' });
        return {};
      },
    },
    newStreamOf: null,
  });
  usePubsubTopicOptional(modLog(moderatorID, channelID), ({ targetUserID, ...action }) => {
    // The composer tells the viewer what was done to them.
    if (targetUserID !== moderatorID && getStorageValue(showsModerationActions))
      chatStore.getState().addModeratorActionLine(action);
  });
}
