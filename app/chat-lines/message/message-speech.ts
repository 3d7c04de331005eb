import type { IntlShape } from 'react-intl';
import { Platform } from 'react-native';
import { isRepliableMessage } from '#app/chat';
import { defineMessages } from '#app/components';
import { accessibility } from '#app/platform';
import { resolveBadgeTitles } from '../model/badges';
import { plainTextOf, type ReadableMessage } from '../model/read-message';
import { messageToReply } from '../model/threads';
import { eventLineAccessibilityProps } from '../shells/event-line-group';
import { buildRowAccessibilityLabel } from '../shells/row-label';
import type { ChatLineHost } from '../surroundings/host-context';
import type { ChatMessageRowProps } from './chat-message-row';
import { replyContextText, spokenReward } from './message-context';
import { isStored } from './message-text';

const messages = defineMessages({
  reply: { id: 'MessageMenu.reply', defaultMessage: 'Reply' },
  thread: { id: 'MessageMenu.thread', defaultMessage: 'Show replies' },
  reveal: { id: 'ChatFilterReveal.show', defaultMessage: 'Show message' },
  // These open what is shown below a message.
  gif: { id: 'ChatMessage.openGif', defaultMessage: 'Open GIF' },
  clip: { id: 'ChatMessage.openClip', defaultMessage: 'Open clip' },
  video: { id: 'ChatMessage.openVideo', defaultMessage: 'Open video' },
});

export interface MessageSpeechInput {
  row: ChatMessageRowProps;
  host: ChatLineHost;
  reading: ReadableMessage;
  openCard?: () => void;
  reveal?: () => void;
}

/**
 * What a screen reader gets of a row; nothing while none is on. One turned on later reads the existing lines' text. A
 * phone takes the row as one element: what stands above the text is read too, and what can be pressed becomes an action.
 */
export function messageSpeech(intl: IntlShape, { row, host, reading, openCard, reveal }: MessageSpeechInput) {
  if (!accessibility().get().isScreenReaderOn) return undefined;
  const { message, onReply, onPressEmote, onOpenGifSheet } = row;
  const { gif, link } = reading;
  const { id = '', userId = '', displayName, reply, rewardId, deleted, hidden } = message;
  const said = buildRowAccessibilityLabel(intl, {
    displayName,
    body: plainTextOf(reading.whole),
    badgeTitles: resolveBadgeTitles(message.badges, row.badgeRegistry),
    deleted: Boolean(deleted),
    hidden: Boolean(hidden),
  });
  if (Platform.OS === 'web') return { accessible: true, accessibilityLabel: said };

  const stored = isStored(message) ? message : undefined;
  const canReply = onReply && stored && isRepliableMessage(stored) && !deleted && !hidden;
  const actions = [
    { name: 'reveal', text: messages.reveal, onAction: reveal },
    { name: 'reply', text: messages.reply, onAction: canReply && (() => onReply(messageToReply(stored))) },
    {
      name: 'thread',
      text: messages.thread,
      onAction: reply && stored && host.openThread && (() => host.openThread?.(stored)),
    },
    { name: 'gif', text: messages.gif, onAction: gif && onOpenGifSheet && (() => onOpenGifSheet(gif)) },
    {
      name: 'linkedMedia',
      text: messages[link?.kind ?? 'clip'],
      onAction: link && host.openLinkedMedia && (() => host.openLinkedMedia?.(link)),
    },
  ];
  return eventLineAccessibilityProps(intl, {
    parts: [
      reply ? replyContextText(intl, reply, reading.quote) : '',
      rewardId ? spokenReward(intl, host, rewardId) : '',
      rewardId && message.body === '' ? displayName : said,
    ],
    said: reading.inline,
    openURL: host.openURL && ((url) => host.openURL?.(url, stored)),
    onPressEmote: onPressEmote && ((emoteId, token) => onPressEmote(emoteId, token, id, userId)),
    onOpenViewerCard: hidden ? undefined : openCard,
    actions: actions.flatMap(({ name, text, onAction }) =>
      onAction ? [{ name, label: intl.formatMessage(text), onAction }] : [],
    ),
  });
}
