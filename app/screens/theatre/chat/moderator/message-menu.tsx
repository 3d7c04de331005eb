import { type ChatMessageEvent, isLocalEchoId } from '#app/chat';
import type { ChatMessageActionMenuProps } from '#app/chat-lines';
import { useCanModeratePins, usePinChatMessage } from '#app/moderation/actions';
import { ChatMessageModerationMenu } from '#app/moderation/menu';
import { useChannel } from '#app/theatre-session';
import { useModeratorActions } from './use-moderator-actions';

interface ModeratorMessageMenuProps extends ChatMessageActionMenuProps {
  line: ChatMessageEvent;
  onOpenViewerCard(): void;
}

/** A moderator's message menu. Leaves out what the service is sure to refuse. */
export function ModeratorMessageMenu({ line, onOpenViewerCard, ...menu }: ModeratorMessageMenuProps) {
  const { id: channelID, viewer } = useChannel();
  const actions = useModeratorActions();
  const canPin = useCanModeratePins({
    channelID,
    currentUserID: viewer.id,
    isCurrentUserModerator: true,
    isLoggedIn: viewer.isLoggedIn,
  });
  const pin = usePinChatMessage({ channelID, canPin });

  const { id, user: login, userId: userID } = line;
  const isOwn = login === viewer.login;
  const isBroadcasters = userID === channelID;
  const isStanding = !line.deleted && !line.isUnpublished && !isLocalEchoId(id);
  const maySanction = actions && !isOwn && !isBroadcasters;
  const mayDelete = actions && isStanding && (isOwn || !isBroadcasters);
  return (
    <ChatMessageModerationMenu
      {...menu}
      channelID={channelID ?? ''}
      targetUserID={maySanction ? userID : undefined}
      moderation={{
        onOpenViewerCard,
        ...(pin && isStanding && !menu.redacted && { onPin: () => pin(id, userID) }),
        ...(mayDelete && { onDelete: () => actions.deleteMessage(id, line.displayName) }),
        ...(maySanction && {
          onTimeout: () => actions.timeoutUser(login, { userID }),
          onUntimeout: () => actions.removeTimeout(login, { userID }),
          onBan: () => actions.banUser(login, { userID }),
          onUnban: () => actions.unbanUser(login, { userID }),
        }),
      }}
    />
  );
}
