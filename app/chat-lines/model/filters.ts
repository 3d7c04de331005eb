import { type ChatEvent, type ChatMessageEvent, type ContentCategory, isRepliableMessage } from '#app/chat';
import { type CodePointRange, codePointLength } from './code-points';

/** Which categories of flagged language the viewer has switched on to be hidden. */
export type ChatFilterCategories = Readonly<Partial<Record<ContentCategory, boolean>>>;

const UNMASKED: readonly CodePointRange[] = Object.freeze([]);

function isFiltered(
  line: ChatMessageEvent,
  viewerLogin: string | undefined,
  categories: ChatFilterCategories,
) {
  // The viewer's own messages are never filtered.
  if (!line.contentFlags?.size || line.user === viewerLogin?.toLowerCase()) return false;
  return [...line.contentFlags].some((category) => categories[category]);
}

/** What the viewer's filters hide of a message: the flagged words, or everything when the words aren't known. */
export function resolveMaskedRanges(
  line: ChatEvent,
  viewerLogin: string | undefined,
  categories: ChatFilterCategories,
): readonly CodePointRange[] {
  if (!isRepliableMessage(line) || !isFiltered(line, viewerLogin, categories)) return UNMASKED;
  const flagged = (line.contentFlagRanges ?? []).filter((range) =>
    [...range.categories].some((category) => categories[category]),
  );
  if (flagged.length > 0) return flagged;
  const length = codePointLength(line.body);
  return length > 0 ? [{ start: 0, end: length - 1 }] : UNMASKED;
}

export const buildFilteredMessageProps = (
  { id, body, contentFlags }: Pick<ChatMessageEvent, 'id' | 'body' | 'contentFlags'>,
  channelId: string,
  channel: string,
) => ({
  channel_id: channelId,
  channel,
  msg_uuid: id,
  word: body,
  aggressive_language_detected: contentFlags?.has('A') ?? false,
  explicit_language_detected: contentFlags?.has('S') ?? false,
  identity_language_detected: contentFlags?.has('I') ?? false,
  profane_language_detected: contentFlags?.has('P') ?? false,
});
