import type { ChatStore } from '#app/chat';
import { chatModerationActions, modLog, usePubsubTopic } from '#app/pubsub';

/** Feeds moderation actions from push into the chat store, for viewers who moderate. */
export function useModerationFeed({
  chatStore,
  channelId,
  viewerID,
  isModerator,
  showsActions,
}: {
  chatStore: ChatStore;
  channelId: string | null | undefined;
  viewerID: string | null | undefined;
  isModerator: boolean;
  /** Whether the viewer wants a line for each action. */
  showsActions: boolean;
}): void {
  usePubsubTopic(
    chatModerationActions(isModerator && viewerID, channelId),
    ({ moderatorUserID: _, ...action }) => chatStore.getState().applyModerationAction(action),
  );
  usePubsubTopic(
    modLog(isModerator && showsActions && viewerID, channelId),
    ({ targetUserID, ...action }) => {
      // Actions against the viewer are shown by the composer.
      if (!targetUserID || targetUserID !== viewerID) chatStore.getState().addModeratorActionLine(action);
    },
  );
}
