import { useMemo } from 'react';
import { useKeyedState } from '#app/platform';
import type { ZelvaneContribution, ZelvanePayload, ZelvaneStandings } from '../../../kernel';
import {
  activeSharedContributionIDs,
  rankSharedContributions,
  sharedContributionSnapshots,
} from '../../model';

export const ZELVANE_CONTRIBUTION_PAGES = [
  'previousFirst',
  'currentFirst',
  'previousSecond',
  'currentSecond',
  'pastParticipants',
] as const;
type Page = (typeof ZELVANE_CONTRIBUTION_PAGES)[number];

export const CONTRIBUTIONS_PER_PAGE = 3;
export const PREVIOUS_PAGE_DURATION_MS = 2000;
export const CURRENT_PAGE_PAIRED_DURATION_MS = 3000;
export const CURRENT_PAGE_SOLO_DURATION_MS = 5000;
export const RANK_SLIDE_DURATION_MS = 500;
export const RANK_SLIDE_EXIT_DELAY_MS = 1000;
export const CROWN_FLY_DURATION_MS = 1250;

export interface ContributionRow extends Omit<ZelvaneContribution, 'total'> {
  /** The channel's share of the contributions, from 0 to 1. */
  share: number;
  /** The channel's rank, counted from 0. */
  rank: number;
  rankChange: 'up' | 'down' | 'none';
}

/** The pages of the contributions panel: the standings of the previous level, and those of the current one. */
export interface ContributionPlan {
  previous: ContributionRow[];
  current: ContributionRow[];
  /** The channels that have left the shared chat. */
  departed: ZelvaneContribution[];
  departedShare: number;
  /** How long each page shows, in milliseconds. Null skips the page. */
  durations: Record<Page, number | null>;
}

function pageDurations(previous: number, current: number, departed: number): ContributionPlan['durations'] {
  const currentMs = previous > 0 ? CURRENT_PAGE_PAIRED_DURATION_MS : CURRENT_PAGE_SOLO_DURATION_MS;
  const previousHasSecond = previous > CONTRIBUTIONS_PER_PAGE;
  const currentHasSecond = current > CONTRIBUTIONS_PER_PAGE;
  return {
    previousFirst: previous > 0 ? PREVIOUS_PAGE_DURATION_MS : null,
    currentFirst: currentMs,
    previousSecond: previousHasSecond ? PREVIOUS_PAGE_DURATION_MS : null,
    currentSecond: currentHasSecond ? currentMs : null,
    pastParticipants: departed > 0 && (currentHasSecond || !previousHasSecond) ? currentMs : null,
  };
}

export function zelvaneContributionPlan(payload: ZelvanePayload): ContributionPlan {
  const snapshots = sharedContributionSnapshots(payload);
  const activeIDs = activeSharedContributionIDs(payload);
  const ranked = (standings: ZelvaneStandings | null, mode: 'active' | 'departed') =>
    standings && standings.total > 0 ? rankSharedContributions(standings.contributions, activeIDs, mode) : [];
  const previous = ranked(snapshots.previous, 'active');
  const current = ranked(snapshots.current, 'active');
  const departed = ranked(snapshots.current, 'departed');

  function rankChangeOf(channelId: string): ContributionRow['rankChange'] {
    const before = previous.findIndex(({ id }) => id === channelId);
    const now = current.findIndex(({ id }) => id === channelId);
    if (before < 0 || now < 0 || before === now) return 'none';
    return before > now ? 'up' : 'down';
  }
  const shareOf = (amount: number, standings: ZelvaneStandings | null) =>
    standings && standings.total > 0 ? amount / standings.total : 0;
  const rows = (ranking: ZelvaneContribution[], standings: ZelvaneStandings | null) =>
    ranking.map(({ total, ...channel }, rank) => ({
      ...channel,
      share: shareOf(total, standings),
      rank,
      rankChange: rankChangeOf(channel.id),
    }));
  const departedTotal = departed.reduce((sum, { total }) => sum + total, 0);
  return {
    previous: rows(previous, snapshots.previous),
    current: rows(current, snapshots.current),
    departed,
    departedShare: shareOf(departedTotal, snapshots.current),
    durations: pageDurations(previous.length, current.length, departed.length),
  };
}

export const isCurrentLevelPage = (page: Page): boolean =>
  page === 'currentFirst' || page === 'currentSecond';

export function contributionsForPage(plan: ContributionPlan, page: Page): ContributionRow[] {
  if (page === 'pastParticipants') return [];
  const rows = isCurrentLevelPage(page) ? plan.current : plan.previous;
  const isFirst = page === 'previousFirst' || page === 'currentFirst';
  return isFirst ? rows.slice(0, CONTRIBUTIONS_PER_PAGE) : rows.slice(CONTRIBUTIONS_PER_PAGE);
}

export const orderedContributionDurations = (plan: ContributionPlan): (number | null)[] =>
  ZELVANE_CONTRIBUTION_PAGES.map((page) => plan.durations[page]);

function beatKeyOf({
  channelID,
  zelvaneID,
  level,
  sharedProgressSnapshots,
  expanded,
}: ZelvanePayload): string {
  const { previous, current } = sharedProgressSnapshots ?? {};
  return [
    channelID,
    zelvaneID,
    level,
    previous?.total,
    previous?.contributions.length,
    current?.total ?? expanded?.sharedTrainTotal,
    current?.contributions.length ?? expanded?.sharedContributions.length,
  ].join('|');
}

/** Keeps one plan until the level, the train or a snapshot changes, so that rows don't shift while they show. */
export function useZelvaneContributionPlan(payload: ZelvanePayload): {
  beatKey: string;
  plan: ContributionPlan;
} {
  const beatKey = beatKeyOf(payload);
  const [firstOfBeat] = useKeyedState(beatKey, payload);
  return useMemo(() => ({ beatKey, plan: zelvaneContributionPlan(firstOfBeat) }), [beatKey, firstOfBeat]);
}
