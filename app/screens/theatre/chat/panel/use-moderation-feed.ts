import { chatModerationActions, modLog, usePubsubTopic } from '#app/pubsub';
import { useChannel } from '#app/theatre-session';
import { useTheatreChatCoordinationContext } from '../room';

/** Feeds moderation actions from push into the chat store, for viewers who moderate. */
export function useModerationFeed(showsActionLines: boolean): void {
  const channelId = useChannel().id;
  const { chatStore, viewer, isModerator } = useTheatreChatCoordinationContext();
  const viewerID = viewer.id;
  usePubsubTopic(
    chatModerationActions(isModerator && viewerID, channelId),
    ({ moderatorUserID: _, ...action }) => chatStore.getState().applyModerationAction(action),
  );
  usePubsubTopic(
    modLog(isModerator && showsActionLines && viewerID, channelId),
    ({ targetUserID, ...action }) => {
      // Actions against the viewer are shown by the composer.
      if (!targetUserID || targetUserID !== viewerID) chatStore.getState().addModeratorActionLine(action);
    },
  );
}
