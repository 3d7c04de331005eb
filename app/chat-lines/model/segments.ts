import { type ChatEmoteRange, type CheerLookup, type CheerToken, parseTokenForCheer } from '#app/chat';
import { type CodePointRange, codePointLength, isCovered, type PointText, pointText } from './code-points';
import { limitStackedMarks } from './untrusted-text';

/** Who a mention refers to: the viewer, somebody in the viewer's own message, or anybody else. */
export type MentionRelationship = 'recipient' | 'sender' | 'default';

export interface MentionContext {
  currentUserLogin?: string;
  currentUserDisplayName?: string;
  senderLogin?: string;
}

export interface CheerContext {
  /** Only messages that carry currency hold cheers. */
  hasZibs: boolean;
  lookup?: CheerLookup;
}

interface Segment<Kind extends string> {
  kind: Kind;
  /** The segment's React key: unique in its message, and stable between renders. */
  key: string;
  text: string;
  /** True for text that moderation flagged. */
  moderated?: true;
}

export interface TextSegment extends Segment<'text'> {
  /** True for text that the viewer's filters hide; `text` is then asterisks. */
  masked?: true;
}

export interface EmoteSegment extends Segment<'emote'> {
  emoteId: string;
}

export interface LinkSegment extends Segment<'link'> {
  url: string;
}

export interface MentionSegment extends Segment<'mention'> {
  relationship: MentionRelationship;
}

export interface CheerSegment
  extends Segment<'cheer'>,
    Pick<CheerToken, 'prefix' | 'amount' | 'imageURLDark' | 'imageURLDarkStatic' | 'color'> {}

export type MessageBodySegment = TextSegment | EmoteSegment | LinkSegment | MentionSegment | CheerSegment;

const LINK_RE = /(https?:\/\/)?((?:[\w#%\-+=:~]+\.)+[a-z]{2,10}(?:\/[\w./#%&@()\-+=:?~]*[\w/#%&@)\-+=~])?)/g;
// A link in brackets: "(see a.tv/b)". One with a bracket of its own keeps it: "a.tv/b_(c)".
const CLOSING_BRACKETS_RE = /[.:?]*\)+$/;
// biome-ignore lint/suspicious/noControlCharactersInRegex: everything beyond ASCII belongs to a name.
const AT_MENTION_RE = /@(?:[^\u0000-\u007f]|[\w-])+/g;
// biome-ignore lint/suspicious/noControlCharactersInRegex: as above.
const NAME_TOKEN_RE = /^(['"*([{</]*)(@?)((?:[^\u0000-\u007f]|[\w-])+)/;
const TOKEN_RE = /\S+/g;

/** The longest word searched for links. The search is quadratic in a word's length, and no readable URL is longer. */
const LONGEST_LINK = 2000;

/** Links can't hold white space, so each word is searched by itself. */
export function* findLinks(text: string): Generator<{ start: number; text: string; url: string }> {
  if (!text.includes('.')) return;
  for (const word of text.matchAll(TOKEN_RE)) {
    if (word[0].length > LONGEST_LINK || !word[0].includes('.')) continue;
    for (const match of word[0].matchAll(LINK_RE)) {
      const link = match[0].includes('(') ? match[0] : match[0].replace(CLOSING_BRACKETS_RE, '');
      yield { start: word.index + match.index, text: link, url: match[1] ? link : `https://${link}` };
    }
  }
}

export function mentionRelationship(
  mention: string,
  context: MentionContext | undefined,
): MentionRelationship {
  if (!context) return 'default';
  const name = (mention.startsWith('@') ? mention.slice(1) : mention).toLowerCase();
  const viewer = context.currentUserLogin?.toLowerCase();
  if (name && (name === viewer || name === context.currentUserDisplayName?.toLowerCase())) return 'recipient';
  return viewer && context.senderLogin?.toLowerCase() === viewer ? 'sender' : 'default';
}

/**
 * Ends a name after the viewer's login where it goes on with punctuation, emoji or an East Asian script, as in "ada’s" or
 * "@adaさん". A login has no such characters, though other names do.
 */
function endAfterOwnLogin(name: string, context: MentionContext | undefined): string {
  const login = context?.currentUserLogin;
  if (!login) return name;
  const end = login.length + (name.startsWith('@') ? 1 : 0);
  const own = name.slice(0, end);
  const isOwn = name.charCodeAt(end) >= 0x2000 && mentionRelationship(own, context) === 'recipient';
  return isOwn ? own : name;
}

type Found = { start: number; text: string } & (
  | { kind: 'link'; url: string }
  | { kind: 'mention' }
  | { kind: 'cheer'; cheer: CheerToken }
);

const KEY_LETTERS = { link: 'l', mention: 'm', cheer: 'c' } as const;

/** Finds the links, mentions and cheers of an emote-free text, in order. */
function findPieces(
  text: string,
  mentions: MentionContext | undefined,
  cheers: CheerLookup | undefined,
): Found[] {
  const found: Found[] = [];
  for (const link of findLinks(text)) {
    // What follows an "@" is the end of an e-mail address.
    if (text[link.start - 1] !== '@') found.push({ kind: 'link', ...link });
  }
  const links = found.slice();
  const isInLink = (at: number) =>
    links.some(({ start, text: { length } }) => at >= start && at < start + length);

  if (text.includes('@')) {
    for (const { 0: mention, index } of text.matchAll(AT_MENTION_RE)) {
      if (isInLink(index)) continue;
      found.push({ kind: 'mention', start: index, text: endAfterOwnLogin(mention, mentions) });
    }
  }
  if (cheers) {
    for (const { 0: word, index } of text.matchAll(TOKEN_RE)) {
      const cheer = isInLink(index) ? null : parseTokenForCheer(word, cheers);
      if (cheer) found.push({ kind: 'cheer', start: index, text: word, cheer });
    }
  }
  if (mentions && namesViewer(text, mentions)) {
    for (const { 0: word, index } of text.matchAll(TOKEN_RE)) {
      const [, lead = '', at, run = ''] = NAME_TOKEN_RE.exec(word) ?? [];
      const name = endAfterOwnLogin(run, mentions);
      const start = index + lead.length;
      if (at || mentionRelationship(name, mentions) !== 'recipient' || isInLink(start)) continue;
      found.push({ kind: 'mention', start, text: name });
    }
  }
  // The sort is stable: of two pieces that begin together, the one found first stays first.
  return found.length > 1 ? found.sort((a, b) => a.start - b.start) : found;
}

/** Whether the text may name the viewer. Most don't, which skips the per-word search. */
function namesViewer(text: string, { currentUserLogin, currentUserDisplayName }: MentionContext): boolean {
  if (!currentUserLogin && !currentUserDisplayName) return false;
  const lower = text.toLowerCase();
  return [currentUserLogin, currentUserDisplayName].some(
    (name) => name && lower.includes(name.toLowerCase()),
  );
}

function scanText(
  text: string,
  chunkStart: number,
  segments: MessageBodySegment[],
  mentions: MentionContext | undefined,
  cheers: CheerLookup | undefined,
): void {
  const chunk = `g${chunkStart}`;
  let cursor = 0;
  let count = 0;
  const addText = (end?: number) => {
    segments.push({ kind: 'text', key: `${chunk}-t${cursor}`, text: text.slice(cursor, end) });
  };
  for (const piece of findPieces(text, mentions, cheers)) {
    if (piece.start < cursor) continue;
    if (piece.start > cursor) addText(piece.start);
    const base = { key: `${chunk}-${KEY_LETTERS[piece.kind]}${count++}`, text: piece.text };
    if (piece.kind === 'link') {
      segments.push({ kind: 'link', ...base, url: piece.url });
    } else if (piece.kind === 'mention') {
      segments.push({ kind: 'mention', ...base, relationship: mentionRelationship(piece.text, mentions) });
    } else {
      const { prefix, amount, imageURLDark, imageURLDarkStatic, color } = piece.cheer;
      segments.push({ kind: 'cheer', ...base, prefix, amount, imageURLDark, imageURLDarkStatic, color });
    }
    cursor = piece.start + piece.text.length;
  }
  if (cursor < text.length) addText();
}

/** Applies ranges to segments: splits text at their edges, and changes any other segment that they touch as a whole. */
function applyRanges(
  segments: readonly MessageBodySegment[],
  ranges: readonly CodePointRange[],
  suffix: string,
  coverRun: (run: TextSegment) => TextSegment,
  coverWhole: (segment: MessageBodySegment) => MessageBodySegment,
): MessageBodySegment[] {
  const result: MessageBodySegment[] = [];
  let position = 0;
  for (const segment of segments) {
    const text = pointText(segment.text);
    const covered = Array.from({ length: text.length }, (_, at) => isCovered(ranges, position + at));
    position += text.length;
    if (segment.kind !== 'text') {
      result.push(covered.includes(true) ? coverWhole(segment) : segment);
      continue;
    }
    let run = 0;
    for (let start = 0; start < text.length; run++) {
      let end = start + 1;
      while (end < text.length && covered[end] === covered[start]) end++;
      const piece: TextSegment = {
        kind: 'text',
        key: `${segment.key}-${suffix}${run}`,
        text: text.slice(start, end),
      };
      result.push(covered[start] ? coverRun(piece) : piece);
      start = end;
    }
  }
  return result;
}

const asterisks = (text: string) => '*'.repeat(codePointLength(text));

const mask = (segments: readonly MessageBodySegment[], ranges: readonly CodePointRange[]) =>
  applyRanges(
    segments,
    ranges,
    'mask',
    (run) => ({ ...run, text: asterisks(run.text), masked: true }),
    ({ key, text }) => ({ kind: 'text', key: `${key}-maskatom`, text: asterisks(text), masked: true }),
  );

const markModerated = (segments: readonly MessageBodySegment[], ranges: readonly CodePointRange[]) =>
  applyRanges(
    segments,
    ranges,
    'mod',
    (run) => ({ ...run, moderated: true }),
    (segment) => ({ ...segment, moderated: true }),
  );

/** The emote ranges that fit the text; the service's ranges aren't trusted. */
export const validEmotes = (emotes: readonly ChatEmoteRange[], text: PointText): readonly ChatEmoteRange[] =>
  emotes.filter(({ start, end }) => start >= 0 && end >= start && start < text.length);

/**
 * Splits a message into renderable segments. The viewer's filter masks take precedence over moderation marks.
 */
export function segmentMessageBody(
  body: string,
  emotes: readonly ChatEmoteRange[],
  mentionContext?: MentionContext,
  cheerContext?: CheerContext,
  moderatedRanges: readonly CodePointRange[] = [],
  maskedRanges: readonly CodePointRange[] = [],
): readonly MessageBodySegment[] {
  const segments: MessageBodySegment[] = [];
  const cheers = cheerContext?.hasZibs ? cheerContext.lookup : undefined;
  let cursor = 0;
  if (emotes.length > 0) {
    const text = pointText(body);
    let count = 0;
    for (const { id, start, end } of [...validEmotes(emotes, text)].sort((a, b) => a.start - b.start)) {
      if (start < cursor) continue;
      if (start > cursor) scanText(text.slice(cursor, start), cursor, segments, mentionContext, cheers);
      const next = Math.min(end + 1, text.length);
      segments.push({
        kind: 'emote',
        key: `e${count++}-${id}-${start}`,
        text: text.slice(start, next),
        emoteId: id,
      });
      cursor = next;
    }
    if (cursor < text.length) scanText(text.slice(cursor), cursor, segments, mentionContext, cheers);
  } else if (body) {
    scanText(body, 0, segments, mentionContext, cheers);
  }
  let marked = segments;
  if (maskedRanges.length > 0) marked = mask(segments, maskedRanges);
  else if (moderatedRanges.length > 0) marked = markModerated(segments, moderatedRanges);
  // Last, because the ranges count the code points of the original body.
  if (limitStackedMarks(body) === body) return marked;
  return marked.map((segment) => ({ ...segment, text: limitStackedMarks(segment.text) }));
}
