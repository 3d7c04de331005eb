import {
  type ChannelPointsRewardLine,
  type ChatEmoteRange,
  type ChatGif,
  type ChatMessageEvent,
  type ChatReply,
  rawTextOf,
} from '#app/chat';
import { type MarkedBody, splitGigantifiedEmote, stripGifPlaceholder } from './body-edits';
import { type CodePointRange, codePointLength, isTouched } from './code-points';
import { type ChatFilterCategories, type FlaggedMessage, resolveMaskedRanges } from './filters';
import { segmentMessageBody } from './segments';
import { type ChatCardLink, findChatCardLink } from './service-links';
import { stripAtMention } from './threads';

/** What decides how much a viewer reads: who they are, what they may do and what they have chosen. */
export interface ChatReader {
  currentUserLogin?: string;
  isCurrentUserModerator: boolean;
  /** The categories of language that the viewer has hidden; none while the filters are off. */
  chatFilters?: ChatFilterCategories;
  /** The filtered messages that the viewer has asked to see. */
  revealedIds?: ReadonlySet<string>;
  /** Reads also what is deleted or blocked. */
  readsWithheld?: true;
}

/** A moderator who looks through what a chatter wrote, to judge them. */
export const JUDGING_MODERATOR: ChatReader = { isCurrentUserModerator: true, readsWithheld: true };

/** What `readMessage` needs of a message. Lines that aren't stored have less than a `ChatMessageEvent`. */
export type UnreadMessage = Pick<ChatMessageEvent, 'body' | 'emotes'> &
  Partial<
    Pick<
      ChatMessageEvent,
      | 'id'
      | 'user'
      | 'deleted'
      | 'hidden'
      | 'modActionType'
      | 'reply'
      | 'gif'
      | 'gigantifiedEmote'
      | 'contentFlags'
      | 'contentFlagRanges'
    > &
      Pick<ChannelPointsRewardLine, 'celebrationEmote'>
  >;

/** What a viewer may read of a message, and so all that may be rendered, copied, quoted or spoken. */
export interface ReadableMessage {
  /** Why nothing of its text is left. */
  withheld: 'deleted' | 'blocked' | null;
  whole: MarkedBody;
  /** The text without what is rendered below it. */
  inline: MarkedBody;
  gif?: ChatGif;
  largeEmote?: { id: string; token: string };
  /** The clip or the broadcast that it links to. */
  link: ChatCardLink | null;
  /** The text of the message that it answers; empty if that one is withheld. */
  quote: string;
}

const NO_EMOTES: readonly ChatEmoteRange[] = [];
const NOTHING: MarkedBody = { body: '', emotes: NO_EMOTES };
const UNMASKED: readonly CodePointRange[] = [];

/** A phone also breaks lines at separators, and what follows could pass for another message. Ranges stay as they are. */
const onOneLine = (text: ChatMessageEvent['body']): string =>
  rawTextOf(text).replace(/[\n\v\f\r\u0085\u2028\u2029]/g, ' ');

/** A text as screen readers and the clipboard get it, with asterisks for what is masked. */
export function plainTextOf({ body, emotes, maskedRanges }: MarkedBody): string {
  if (!maskedRanges?.length) return body;
  return segmentMessageBody(body, emotes, undefined, undefined, undefined, maskedRanges)
    .map(({ text }) => text)
    .join('');
}

export type QuotedMessage = Pick<
  ChatReply,
  | 'parentMsgId'
  | 'parentUserLogin'
  | 'parentMessageBody'
  | 'parentContentFlags'
  | 'parentContentFlagRanges'
  | 'threadParentDisplayName'
>;

const maskedRangesOf = (message: FlaggedMessage & { id?: string }, reader: ChatReader) =>
  reader.chatFilters && !reader.revealedIds?.has(message.id ?? '')
    ? resolveMaskedRanges(message, reader.currentUserLogin, reader.chatFilters)
    : UNMASKED;

/** What a viewer may read of a message that another one answers, without the mention that a reply begins with. */
export function readQuote(quoted: QuotedMessage, reader: ChatReader): string {
  const parent = {
    id: quoted.parentMsgId,
    user: quoted.parentUserLogin,
    body: quoted.parentMessageBody,
    contentFlags: quoted.parentContentFlags,
    contentFlagRanges: quoted.parentContentFlagRanges,
  };
  const text = plainTextOf({
    body: onOneLine(parent.body),
    emotes: NO_EMOTES,
    maskedRanges: maskedRangesOf(parent, reader),
  });
  return stripAtMention(text, quoted.threadParentDisplayName);
}

function read(message: UnreadMessage, reader: ChatReader, showsGifs: boolean): ReadableMessage {
  const { emotes, deleted, hidden, gif, reply } = message;
  const quote = reply ? readQuote(reply, reader) : '';
  const isForModerators = reader.isCurrentUserModerator && message.modActionType !== undefined;
  if (!reader.readsWithheld && (deleted ? !isForModerators : hidden)) {
    return { withheld: deleted ? 'deleted' : 'blocked', whole: NOTHING, inline: NOTHING, link: null, quote };
  }

  const body = onOneLine(message.body);
  let maskedRanges = maskedRangesOf(message, reader);
  const placeholder = gif && { start: gif.start, end: gif.start + codePointLength(gif.text) - 1 };
  const isGifMasked = placeholder !== undefined && isTouched(maskedRanges, placeholder);
  if (isGifMasked) maskedRanges = [...maskedRanges, placeholder];
  const whole: MarkedBody = { body, emotes, maskedRanges };
  const reading: ReadableMessage = { withheld: null, whole, inline: whole, link: null, quote };
  if (deleted) return reading;
  reading.largeEmote = message.celebrationEmote;

  if (gif && showsGifs && !isGifMasked) {
    reading.gif = gif;
    reading.inline = stripGifPlaceholder(body, emotes, gif, maskedRanges);
  }
  if (message.gigantifiedEmote) {
    const { inline } = reading;
    const split = splitGigantifiedEmote(inline.body, inline.emotes, inline.maskedRanges);
    if (split.gigantifiedEmoteId) {
      reading.largeEmote = { id: split.gigantifiedEmoteId, token: split.gigantifiedEmoteLabel };
      reading.inline = { ...inline, body: split.inlineBody, emotes: split.inlineEmotes };
    }
  }
  if (body.includes('.')) reading.link = findChatCardLink(plainTextOf(reading.inline));
  return reading;
}

const readings = new WeakMap<object, { reader: ChatReader; showsGifs: boolean; reading: ReadableMessage }>();

/**
 * The one place that decides what a viewer may read of a message. It judges a message once for each reader, so keep the
 * reader's identity while nothing changes. The marks for deletions and blocks are the chat store's; `passMessageGate`
 * renews them on a message that the store no longer holds.
 */
export function readMessage(message: UnreadMessage, reader: ChatReader, showsGifs = true): ReadableMessage {
  const known = readings.get(message);
  if (known?.reader === reader && known.showsGifs === showsGifs) return known.reading;
  const reading = read(message, reader, showsGifs);
  readings.set(message, { reader, showsGifs, reading });
  return reading;
}
