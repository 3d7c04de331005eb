/*
 * Turns reaction data from the queries into what the screen and analytics need: labels, emote ids,
 * a display order, counts by type and the event for a change. These are plain functions without
 * state, and they accept missing data by returning an empty or default value.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import type { AnalyticsEvent } from '#app/platform';
import type { Reaction, ReactionAggregate, ReactionType } from './queries';

const labels = defineMessages({
  LIKE: { id: 'ClipReaction.like', defaultMessage: 'Like' },
  LOVE: { id: 'ClipReaction.love', defaultMessage: 'Love' },
  LAUGH: { id: 'ClipReaction.laugh', defaultMessage: 'Laugh' },
  // A reaction to a clip: excitement.
  HYPE: { id: 'ClipReaction.hype', defaultMessage: 'Hype' },
  SAD: { id: 'ClipReaction.sad', defaultMessage: 'Sad' },
});

/**
 * A type that isn't listed has index -1 and so sorts before SAD.
 */
const REACTION_DISPLAY_ORDER: readonly Reaction['type'][] = ['SAD', 'LAUGH', 'HYPE', 'LOVE', 'LIKE'];

/**
 * A type without a message gives an empty string.
 */
export const getReactionLabel = (type: ReactionType, formatMessage: IntlShape['formatMessage']): string =>
  type in labels ? formatMessage(labels[type as keyof typeof labels]) : '';

export const reactionEmoteId = (reaction: Reaction | null | undefined): string | undefined =>
  reaction?.asset?.__typename === 'Emote' ? (reaction.asset.id ?? undefined) : undefined;

/**
 * PRAISE is left out. The filter also makes a new array, so the in-place sort doesn't reorder the
 * caller's list.
 */
export const sortReactionsForDisplay = (reactions: readonly Reaction[] | null | undefined): Reaction[] =>
  (reactions ?? [])
    .filter(({ type }) => type !== 'PRAISE')
    .sort((a, b) => REACTION_DISPLAY_ORDER.indexOf(a.type) - REACTION_DISPLAY_ORDER.indexOf(b.type));

/**
 * A type without an entry is absent, which differs from a count of 0; ALL is always there.
 */
export type ReactionBreakdown = Partial<Record<ReactionType, number>> & { ALL: number };

/** A clip's count of each reaction, and their total. */
export function buildBreakdown(aggregate: ReactionAggregate | null | undefined): ReactionBreakdown {
  const counts: Partial<ReactionBreakdown> = {};
  for (const { reaction, count } of aggregate?.totalBreakdown ?? []) {
    if (!reaction?.type) continue;
    counts[reaction.type] = count;
    // ALL sums the typed entries and replaces totalCount in the spread below. With a totalCount of
    // 10 and entries LIKE 3 and LOVE 2, ALL is 5. The totalCount is used only when no entry has a
    // type.
    counts.ALL = (counts.ALL ?? 0) + count;
  }
  return { ALL: aggregate?.totalCount ?? 0, ...counts };
}

/**
 * One accepted change. For "remove", reactionType is the type that was taken away.
 */
export interface ReactionChange {
  action: 'add' | 'update' | 'remove';
  /** The control that made the change. */
  actionDetails: string;
  reactionType: ReactionType;
  /** What the viewer could choose from. */
  reactions: readonly Reaction[];
}

interface ClipReact extends ReactionChange {
  channelId: string;
  clipSlug: string;
  itemTrackingId: string;
  orientation: string;
  location: string;
}

/**
 * The emote id is looked up among the reactions on offer, and is null when the type isn't there or
 * has no emote.
 */
export const buildClipReactEvent = (react: ClipReact): AnalyticsEvent => ({
  event: 'clip_react',
  properties: {
    action: react.action,
    action_details: react.actionDetails,
    reaction_type: react.reactionType,
    emote_id: reactionEmoteId(react.reactions.find(({ type }) => type === react.reactionType)) ?? null,
    channel_id: react.channelId,
    clip_slug: react.clipSlug,
    item_tracking_id: react.itemTrackingId,
    orientation: react.orientation,
    location: react.location,
  },
});
