/*
 * Turns the service's explanation of a recommendation into typed lines, and derives a shelf's
 * header from them. getRecsExplanationSelection does the conversion; shelfHeading takes the
 * heading and its subject from the result, and isClipsShelf feeds these to shelfHeaderAccessory.
 * Unknown values are treated by their weight: an unknown slot drops its line, an unknown token
 * drops the whole explanation, and an unknown kind is kept as 'unknown'.
 */
import type { FeedNodeOf, RecommendationExplanation } from './items-query';

export type RecsToken =
  { type: 'text'; text: string; emphasis: boolean } | { type: 'channel'; displayName: string };

export interface RecsLine {
  slot: 'heading' | 'heading_subtitle';
  tokens: readonly RecsToken[];
  fallbackText?: string | null;
}

/** Why an item is in the feed, ready to render and report. */
export interface RecsExplanationSelection {
  kind: 'watch_history' | 'social_proof' | 'unknown';
  variant?: string | null;
  subject?: {
    id: string;
    login?: string | null;
    displayName?: string | null;
    profileImageUrl?: string | null;
  };
  lines: readonly RecsLine[];
}

const KINDS = new Map<unknown, RecsExplanationSelection['kind']>([
  ['WATCH_HISTORY', 'watch_history'],
  ['SOCIAL_PROOF', 'social_proof'],
]);
const SLOTS = new Map<unknown, RecsLine['slot']>([
  ['HEADING', 'heading'],
  ['HEADING_SUBTITLE', 'heading_subtitle'],
]);

type Line = NonNullable<RecommendationExplanation['lines']>[number];
type Token = NonNullable<Line['tokens']>[number];

/** Converts a token. Null for an unknown one, without which the sentence would be wrong. */
function toToken(token: Token): RecsToken | null {
  if (token?.__typename === 'TextToken') {
    return { type: 'text', text: token.text ?? '', emphasis: token.hasEmphasis === true };
  }
  // A user without a display name counts as unknown too, since the sentence would have a hole.
  return token?.__typename === 'User' && token.displayName
    ? { type: 'channel', displayName: token.displayName }
    : null;
}

export function getRecsExplanationSelection(
  explanation: RecommendationExplanation | null | undefined,
): RecsExplanationSelection | undefined {
  const lines: RecsLine[] = [];
  for (const { slot: name, tokens: own, fallbackLocalizedText } of explanation?.lines ?? []) {
    const slot = SLOTS.get(name);
    // This comes before the tokens are converted, so an odd token in a skipped line doesn't void
    // the other lines.
    if (!slot) continue;
    const tokens = (own ?? []).map(toToken);
    if (tokens.includes(null)) return undefined;
    lines.push({ slot, tokens: tokens as RecsToken[], fallbackText: fallbackLocalizedText });
  }
  // An explanation whose lines were all skipped gives undefined, not a selection without lines.
  if (!explanation || lines.length === 0) return undefined;
  const { kind, variant, subject } = explanation;
  return {
    kind: KINDS.get(kind) ?? 'unknown',
    variant,
    ...(subject && {
      subject: {
        id: subject.id,
        login: subject.login,
        displayName: subject.displayName,
        profileImageUrl: subject.profileImageURL,
      },
    }),
    lines,
  };
}

type ShelfNode = FeedNodeOf<'FeedShelf'>;

export function shelfHeading(selection: RecsExplanationSelection | null | undefined) {
  const heading = selection?.lines.find(({ slot }) => slot === 'heading');
  // The subject is returned only with a heading: a selection with just a subtitle yields neither.
  return { heading, subject: heading && selection?.subject };
}

export function shelfHeaderAccessory(
  headerAccessory: string | null | undefined,
  hasSubject: boolean,
  allClips: boolean,
): 'avatar' | 'clip_icon' | 'none' {
  if (headerAccessory === 'CLIP_ICON') return 'clip_icon';
  if (headerAccessory === 'SUBJECT_AVATAR') return hasSubject ? 'avatar' : 'none';
  // Any other value means no accessory. Only a missing one lets the shelf's contents decide, where
  // a subject comes before the clip icon.
  if (headerAccessory) return 'none';
  return hasSubject ? 'avatar' : allClips ? 'clip_icon' : 'none';
}

/**
 * every() is true for an empty list, so without the length check an empty shelf would count as
 * clips.
 */
export const isAllClips = (items: readonly { __typename?: string }[]): boolean =>
  items.length > 0 && items.every(({ __typename }) => __typename === 'FeedClip');

/**
 * Follows the icon, not just the items: clips under a heading with a subject get the avatar by
 * default, and so don't count, while CLIP_ICON counts whatever the shelf holds.
 */
export const isClipsShelf = (
  { headerAccessory, items }: ShelfNode,
  selection: RecsExplanationSelection | null | undefined,
): boolean =>
  shelfHeaderAccessory(
    headerAccessory,
    shelfHeading(selection).subject !== undefined,
    isAllClips(items ?? []),
  ) === 'clip_icon';
