import type { ChatStore } from '#app/chat';
import { chatModerationActions, modLog, usePubsubTopic } from '#app/pubsub';

/** Tells the chat what moderators do, for those who moderate too. */
export function useModerationFeed({
  chatStore,
  channelID,
  viewerID,
  isModerator,
  showsActions,
}: {
  chatStore: ChatStore;
  channelID: string | null | undefined;
  viewerID: string | null | undefined;
  isModerator: boolean;
  /** The viewer wants to read of each action. */
  showsActions: boolean;
}): void {
  usePubsubTopic(
    chatModerationActions(isModerator && viewerID, channelID),
    ({ moderatorUserID: _, ...action }) => chatStore.getState().applyModerationAction(action),
  );
  usePubsubTopic(
    modLog(isModerator && showsActions && viewerID, channelID),
    ({ targetUserID, ...action }) => {
      // What is done to the viewer, the composer tells.
      if (!targetUserID || targetUserID !== viewerID) chatStore.getState().addModeratorActionLine(action);
    },
  );
}
