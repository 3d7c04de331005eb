import { useQuery } from '@apollo/client/react';
import {
  ChatMessageActionMenu,
  type ChatMessageActionMenuProps,
  type MessageModerationActions,
} from '#app/chat-lines';
import { clock, toPhoneTime, useDeadline, useKeyedState } from '#app/platform';
import { CHAT_MODERATOR_STRIKE_STATUS_QUERY, isTargetBanned, isTargetTimedOut } from '../operations';

export interface ChatMessageModerationMenuProps extends Omit<ChatMessageActionMenuProps, 'moderation'> {
  channelID: string;
  targetUserID?: string;
  moderation: Omit<MessageModerationActions, 'isBanned' | 'isTimedOut'>;
}

/**
 * The message menu of a moderator, which knows whether the author is banned or timed out. Until the service has said so, it
 * offers both: an insult can't wait, and a second ban does no harm.
 */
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
  // The cache keeps a timeout after it has run out: the service sends no event for that.
  const { expiresAt: endTime } = data?.chatModeratorStrikeStatus?.timeoutDetails ?? {};
  const expiresAt = toPhoneTime(Date.parse(endTime ?? '')) || null;
  const [hasRunOut, setHasRunOut] = useKeyedState(
    expiresAt,
    expiresAt !== null && expiresAt <= clock().now(),
  );
  useDeadline(expiresAt, () => setHasRunOut(true));
  const strikes = { isBanned: isTargetBanned(data), isTimedOut: isTargetTimedOut(data) && !hasRunOut };
  return <ChatMessageActionMenu {...menu} moderation={{ ...moderation, ...strikes }} />;
}
