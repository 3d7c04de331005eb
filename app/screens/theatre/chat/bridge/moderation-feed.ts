import type { ChatStore } from '#app/chat';
import { chatModerationActions, modLog, usePubsubTopicOptional } from '#app/pubsub';
import { getStorageValue } from '#app/storage';
import { showsModerationActions } from '../composer/chat-settings';

/** Tells a moderator what the channel's moderators do: on the messages that they remove, and in lines of their own. */
export function useModerationFeed(
  chatStore: ChatStore,
  channelID: string | undefined,
  moderatorID: string | false | undefined,
): void {
  usePubsubTopicOptional(chatModerationActions(moderatorID, channelID), ({ moderatorUserID: _, ...action }) =>
    chatStore.getState().applyModerationAction(action),
  );
  usePubsubTopicOptional(modLog(moderatorID, channelID), ({ targetUserID, ...action }) => {
    // The composer tells the viewer what was done to them.
    if (targetUserID !== moderatorID && getStorageValue(showsModerationActions))
      chatStore.getState().addModeratorActionLine(action);
  });
}
