import { type ChatEmoteRange, type ChatTextLine, type ContentFlagRange, rawTextOf } from '../events';
import type { ChatMessagePayload } from '../library';
import { findGif, toMessageLine } from '../wire';

const shift = <Range extends ChatEmoteRange | ContentFlagRange>(
  ranges: readonly Range[],
  by: number,
): Range[] => ranges.map((range) => ({ ...range, start: range.start + by, end: range.end + by }));

/** Prefixes the local echo of a reply with "@Name ", as the server does. Returns the shift in code points. */
function addMention(line: ChatTextLine, displayName: string): number {
  if (displayName === '') return 0;
  const mention = `@${displayName}`;
  const body = rawTextOf(line.body);
  const text = body.trimStart().toLowerCase();
  const start = mention.toLowerCase();
  if (text === start || text.startsWith(`${start} `) || text.startsWith(`${start}\n`)) return 0;
  const moved = [...mention].length + 1;
  line.body = body === '' ? mention : `${mention} ${body}`;
  line.emotes = shift(line.emotes, moved);
  if (line.contentFlagRanges) line.contentFlagRanges = shift(line.contentFlagRanges, moved);
  return moved;
}

export function translateChatMessage(
  { channel, message, sentByCurrentUser, additionalMetadata }: ChatMessagePayload,
  isAction: boolean,
  isGifRenderingEnabled: boolean,
): ChatTextLine | null {
  if (message.user.username === '') return null;
  const line = toMessageLine(message, channel, isAction);
  // Everybody receives the nonce of a message, but it means something only where the message was sent.
  if (!sentByCurrentUser) line.clientNonce = undefined;
  let moved = 0;
  if (!message.reply && sentByCurrentUser && additionalMetadata?.reply) {
    line.reply = additionalMetadata.reply;
    if (!isAction) moved = addMention(line, line.reply.parentDisplayName);
  }
  if (isGifRenderingEnabled) line.gif = findGif(message.gifs, rawTextOf(line.body), moved);
  return line;
}
