import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import type { ChannelPointsRewardLine, ChatMessageEvent } from '#app/chat';
import { createThemeStyles, defineMessages, formatDuration, useTheme } from '#app/components';
import type { ChatLineProps } from '../line-renderers';
import type { MarkedBody } from '../model/body-edits';
import { InlineText } from '../parts/elements';
import { MessageBody } from '../parts/message-body';
import { rememberLatest } from '../parts/remember-latest';
import { useChatLineHost } from '../settings/host-context';

const messages = defineMessages({
  deleted: { id: 'ChatMessage.deleted', defaultMessage: 'message deleted by a moderator.' },
  hidden: { id: 'ChatMessage.hidden', defaultMessage: "'<'message hidden from blocked user>" },
  deletedBy: {
    id: 'ChatMessage.deletedBy',
    defaultMessage: '(deleted by {hasName, select, true {{moderator}} other {a moderator}})',
  },
  bannedBy: {
    id: 'ChatMessage.bannedBy',
    defaultMessage: '(banned by {hasName, select, true {{moderator}} other {a moderator}})',
  },
  timedOutBy: {
    id: 'ChatMessage.timedOutBy',
    defaultMessage: '(timed out for {duration} by {hasName, select, true {{moderator}} other {a moderator}})',
  },
});

const stylesOf = createThemeStyles(({ colors, fontSize }) =>
  StyleSheet.create({
    removed: { color: colors.textAlt2, fontStyle: 'italic' },
    attribution: { color: colors.textAlt2, fontSize: fontSize.small },
  }),
);

/** A message as its row takes it. Only a message of the chat store has everything. */
export type RowMessage = Pick<
  ChatMessageEvent,
  'displayName' | 'body' | 'color' | 'badges' | 'emotes' | 'isAction' | 'vmxSentTs'
> &
  Partial<Omit<ChatMessageEvent, 'type'> & Pick<ChannelPointsRewardLine, 'rewardId' | 'animationId'>> & {
    type?: string;
  };

/** Whether a message comes from the chat store. Other lines also use the row, for messages that aren't stored. */
export const isStored = (message: RowMessage): message is ChatMessageEvent => 'type' in message;

const timeoutLength = rememberLatest((intl: IntlShape, seconds: string | undefined) =>
  formatDuration(intl, Number(seconds), { style: 'short' }),
);

/** Why a message was removed, for the moderators who still see it. */
function deletionText(intl: IntlShape, { modActionType, modLogin, modDurationSeconds }: RowMessage): string {
  const moderator = { moderator: modLogin, hasName: Boolean(modLogin) };
  if (modActionType === 'ban') return intl.formatMessage(messages.bannedBy, moderator);
  if (modActionType !== 'timeout') return intl.formatMessage(messages.deletedBy, moderator);
  const duration = timeoutLength(intl, modDurationSeconds);
  return intl.formatMessage(messages.timedOutBy, { ...moderator, duration });
}

/** The text comes without the parts that are rendered below it. */
export interface MessageTextProps
  extends Pick<ChatLineProps, 'currentUserLogin' | 'onPressEmote'>,
    MarkedBody {
  message: RowMessage;
}

/** A message's text, or its placeholder. */
export function MessageText({
  message,
  body,
  emotes,
  maskedRanges,
  currentUserLogin,
  onPressEmote,
}: MessageTextProps) {
  const { id = '', userId = '', isAction } = message;
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  const host = useChatLineHost();
  const { currentUserDisplayName, revealBlockedUser } = host;
  const openURL =
    host.openURL && isStored(message) ? (url: string) => host.openURL?.(url, message) : undefined;
  const pressEmote =
    onPressEmote && ((emoteId: string, token: string) => onPressEmote(emoteId, token, id, userId));

  if (message.deleted) {
    if (!message.modActionType) {
      return <InlineText style={styles.removed}>{intl.formatMessage(messages.deleted)}</InlineText>;
    }
    return (
      <>
        <MessageBody
          body={body}
          emotes={emotes}
          openURL={openURL}
          onPressEmote={pressEmote}
          action={isAction}
          strikethrough
          source={message}
        />
        <InlineText> </InlineText>
        <InlineText style={styles.attribution}>{deletionText(intl, message)}</InlineText>
      </>
    );
  }
  if (message.hidden) {
    return (
      <InlineText
        style={styles.removed}
        onPress={revealBlockedUser && userId ? () => revealBlockedUser(userId) : undefined}
        testID="chat-message-hidden"
      >
        {intl.formatMessage(messages.hidden)}
      </InlineText>
    );
  }
  return (
    <MessageBody
      body={body}
      emotes={emotes}
      openURL={openURL}
      onPressEmote={pressEmote}
      unpublished={message.isUnpublished}
      hasZibs={(message.zibs ?? 0) > 0}
      action={isAction}
      mentionContext={{ currentUserLogin, currentUserDisplayName, senderLogin: message.user }}
      maskedRanges={maskedRanges}
      source={message}
    />
  );
}
