import { useQuery } from '@apollo/client/react';
import {
  ChatMessageActionMenu,
  type ChatMessageActionMenuProps,
  type MessageModerationActions,
} from '#app/chat-lines';
import { useNow } from '#app/platform';
import { CHAT_MODERATOR_STRIKE_STATUS_QUERY, isTargetBanned, isTargetTimedOut } from '../operations';

export interface ChatMessageModerationMenuProps extends Omit<ChatMessageActionMenuProps, 'moderation'> {
  channelID: string;
  targetUserID?: string;
  moderation: Omit<MessageModerationActions, 'isBanned' | 'isTimedOut'>;
}

/** The message menu of a moderator, which knows whether the author is banned or timed out. */
export function ChatMessageModerationMenu({
  channelID,
  targetUserID = '',
  moderation,
  ...menu
}: ChatMessageModerationMenuProps) {
  const { data } = useQuery(CHAT_MODERATOR_STRIKE_STATUS_QUERY, {
    variables: { channelID, targetUserID },
    skip: !targetUserID,
  });
  const now = useNow(1000);
  // The cache keeps a timeout after it has run out: the service sends no event for that.
  const hasRunOut = Date.parse(data?.chatModeratorStrikeStatus?.timeoutDetails?.expiresAt ?? '') <= now;
  const strikes = { isBanned: isTargetBanned(data), isTimedOut: isTargetTimedOut(data) && !hasRunOut };
  return <ChatMessageActionMenu {...menu} moderation={{ ...moderation, ...strikes }} />;
}
