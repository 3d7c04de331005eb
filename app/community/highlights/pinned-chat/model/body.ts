import type { ChatEmoteRange } from '#app/chat';
import type { PinnedChatFragment } from '#app/pubsub';

export interface PinnedMessageBody {
  body: string;
  emotes: ChatEmoteRange[];
  hasZibs: boolean;
}

interface Piece {
  text: string;
  emoteID: string | null | undefined;
  isCheer: boolean;
}

function toBody(pieces: readonly Piece[], fallback: string, isReply: boolean): PinnedMessageBody {
  if (pieces.length === 0) return { body: fallback, emotes: [], hasZibs: false };
  // A reply begins with the mention of its parent's author.
  const shown = isReply && pieces.length > 1 ? pieces.slice(1) : pieces;
  const emotes: ChatEmoteRange[] = [];
  let start = 0;
  for (const { text, emoteID } of shown) {
    const { length } = [...text];
    if (emoteID && length > 0) emotes.push({ id: emoteID, start, end: start + length - 1 });
    start += length;
  }
  return {
    body: shown.map(({ text }) => text).join(''),
    emotes,
    hasZibs: shown.some(({ isCheer }) => isCheer),
  };
}

interface QueryContent {
  text?: string | null;
  fragments?:
    | readonly ({
        text?: string | null;
        content?: { __typename: string; emoteID?: string | null } | null;
      } | null)[]
    | null;
}

/** A pin's text and emote ranges, from the query's fragments. */
export function pinnedFragmentsToBody(
  content: QueryContent | null | undefined,
  isReply = false,
): PinnedMessageBody {
  const pieces = (content?.fragments ?? []).map((fragment) => ({
    text: fragment?.text ?? '',
    emoteID: fragment?.content?.emoteID,
    isCheer: fragment?.content?.__typename === 'CheermoteToken',
  }));
  return toBody(pieces, content?.text ?? '', isReply);
}

/** A pin's text and emote ranges, from a push message's fragments. */
export function pubsubFragmentsToBody(
  fragments: readonly PinnedChatFragment[] | undefined,
  fallback: string,
  isReply = false,
): PinnedMessageBody {
  const pieces = (fragments ?? []).map(({ text, emoticon, cheermote }) => ({
    text,
    emoteID: emoticon?.emoticonID,
    isCheer: Boolean(cheermote),
  }));
  return toBody(pieces, fallback, isReply);
}
