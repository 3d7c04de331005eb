import { endpoints } from '#app/platform';
import {
  type ChatBadges,
  type ChatEmoteRange,
  type ChatGif,
  type ChatReply,
  NO_BADGES,
  NO_EMOTES,
} from '../events';
import type { LineTags } from './line';

/** The tag's value; an empty string when the tag is missing. */
export const textTag = (tags: LineTags, name: string): string => tags.get(name) ?? '';

/** The tag's value as a number, or the fallback when the tag is missing, empty or not a number. */
export function numberTag(tags: LineTags, name: string, fallback = 0): number {
  const text = tags.get(name);
  const number = text ? Number(text) : Number.NaN;
  return Number.isFinite(number) ? Math.trunc(number) : fallback;
}

export const flagTag = (tags: LineTags, name: string): boolean => tags.get(name) === '1';

// Cached: a chatter's badges repeat on every line.
const knownBadges = new Map<string, ChatBadges>();
const MAX_KNOWN_BADGES = 1000;

/** Parses a badge tag such as "subscriber/12,vip/1". A badge without a version is skipped. */
export function parseBadges(tag: string | undefined): ChatBadges {
  if (!tag) return NO_BADGES;
  const known = knownBadges.get(tag);
  if (known) return known;
  const badges = new Map<string, string>();
  for (const piece of tag.split(',')) {
    const slash = piece.indexOf('/');
    if (slash > 0) badges.set(piece.slice(0, slash), piece.slice(slash + 1));
  }
  if (knownBadges.size >= MAX_KNOWN_BADGES) knownBadges.clear();
  knownBadges.set(tag, badges);
  return badges;
}

const RANGE = /^(\d+)-(\d+)$/;

/** Parses a range such as "4-9", in code points with an inclusive end. Null unless both are whole numbers in order. */
export function parseRange(text: string): { start: number; end: number } | null {
  const match = RANGE.exec(text);
  if (!match) return null;
  const [start, end] = [Number(match[1]), Number(match[2])];
  return start <= end ? { start, end } : null;
}

/** Parses an emote tag such as "25:0-5,12-17/33:7-10". A range that can't be read is skipped. */
export function parseEmotes(tag: string | undefined): readonly ChatEmoteRange[] {
  if (!tag) return NO_EMOTES;
  const emotes: ChatEmoteRange[] = [];
  for (const group of tag.split('/')) {
    // An emote's id may hold colons itself.
    const colon = group.lastIndexOf(':');
    if (colon <= 0) continue;
    const id = group.slice(0, colon);
    for (const text of group.slice(colon + 1).split(',')) {
      const range = parseRange(text);
      if (range) emotes.push({ id, ...range });
    }
  }
  return emotes;
}

export function parseReply(tags: LineTags): ChatReply | null {
  const parentMsgId = tags.get('reply-parent-msg-id');
  if (!parentMsgId) return null;
  const parentUserLogin = textTag(tags, 'reply-parent-user-login').toLowerCase();
  const threadParentUserLogin = textTag(tags, 'reply-thread-parent-user-login').toLowerCase();
  return {
    parentMsgId,
    parentDisplayName: textTag(tags, 'reply-parent-display-name') || parentUserLogin,
    parentUserLogin,
    parentUserId: textTag(tags, 'reply-parent-user-id'),
    parentMessageBody: textTag(tags, 'reply-parent-msg-body'),
    threadParentMsgId: textTag(tags, 'reply-thread-parent-msg-id'),
    threadParentDisplayName: textTag(tags, 'reply-thread-parent-display-name') || threadParentUserLogin,
    threadParentUserLogin,
  };
}

export interface GifRange {
  id: string;
  url: string;
  start: number;
  end: number;
}

const NO_GIFS: readonly GifRange[] = Object.freeze([]);

function isProvidersPicture(url: string): boolean {
  const { gifPictures } = endpoints();
  if (!gifPictures) return true;
  const host = /^https:\/\/([\w.-]+)\//i.exec(url)?.[1]?.toLowerCase();
  return host !== undefined && `.${host}`.endsWith(`.${gifPictures}`);
}

/** Parses a GIF tag such as "3-7:g1:https%3A%2F%2Fexample%2Fg1.gif"; commas separate several GIFs. */
export function parseGifsTag(tag: string | undefined): readonly GifRange[] {
  if (!tag) return NO_GIFS;
  const gifs: GifRange[] = [];
  for (const piece of tag.split(',')) {
    const [at = '', id = '', encodedUrl = ''] = piece.split(':');
    const range = parseRange(at);
    if (!range || !encodedUrl) continue;
    try {
      const url = decodeURIComponent(encodedUrl);
      if (isProvidersPicture(url)) gifs.push({ id, url, ...range });
    } catch {
      // A broken escape: the text stays without its GIF.
    }
  }
  return gifs;
}

/** The GIF that a message shows: its first. `moved` is the length of any text put in front of the body since. */
export function findGif([gif]: readonly GifRange[], body: string, moved = 0): ChatGif | undefined {
  if (!gif) return undefined;
  const points = [...body];
  const [start, end] = [gif.start + moved, gif.end + moved];
  if (end >= points.length) return undefined;
  return { id: gif.id, url: gif.url, text: points.slice(start, end + 1).join(''), start };
}

/** The channel in which a line was said, if a shared chat relays it from another one. */
export interface SharedChatOrigin {
  sourceRoomID: string;
  sourceOnly: boolean;
}

export function parseSharedChatTags(tags: LineTags): SharedChatOrigin | undefined {
  const sourceRoomID = tags.get('source-room-id');
  return sourceRoomID ? { sourceRoomID, sourceOnly: flagTag(tags, 'source-only') } : undefined;
}
