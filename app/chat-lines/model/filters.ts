import { type ChatMessageEvent, type ContentCategory, rawTextOf } from '#app/chat';
import { type CodePointRange, codePointLength } from './code-points';

/** Which categories of flagged language the viewer has switched on to be hidden. */
export type ChatFilterCategories = Readonly<Partial<Record<ContentCategory, boolean>>>;

/** A message with the service's marks for flagged language. */
export type FlaggedMessage = Pick<ChatMessageEvent, 'body' | 'contentFlags' | 'contentFlagRanges'> & {
  user?: string;
};

const UNMASKED: readonly CodePointRange[] = Object.freeze([]);

/** The categories because of which the viewer's filters hide something of a message; never of their own ones. */
export const filteredCategories = (
  { contentFlags, user }: FlaggedMessage,
  viewerLogin: string | undefined,
  categories: ChatFilterCategories,
): readonly ContentCategory[] =>
  !contentFlags?.size || (user && user === viewerLogin?.toLowerCase())
    ? []
    : [...contentFlags].filter((category) => categories[category]);

/** What the viewer's filters hide of a message: the flagged words, or everything when the words aren't known. */
export function resolveMaskedRanges(
  message: FlaggedMessage,
  viewerLogin: string | undefined,
  categories: ChatFilterCategories,
): readonly CodePointRange[] {
  if (filteredCategories(message, viewerLogin, categories).length === 0) return UNMASKED;
  const flagged = (message.contentFlagRanges ?? []).filter((range) =>
    [...range.categories].some((category) => categories[category]),
  );
  if (flagged.length > 0) return flagged;
  const length = codePointLength(rawTextOf(message.body));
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
