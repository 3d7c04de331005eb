import { useEffect, useLayoutEffect, useState } from 'react';
import { clock } from '#app/platform';
import type { ZelvanePayload } from '../../kernel';
import { isTreasureTrain, ZELVANE_CONTRIBUTIONS_DWELL_MS } from '../model';
import { outranksLevelUp, type ZelvaneTransientKind } from './select-panel';
import { useCardDeadline } from './use-card-deadline';

const CELEBRATION_DURATIONS_MS = { ath: 8505, treasure: 17_050, community: 19_050 };

const TRANSIENT_DURATIONS_MS: Record<ZelvaneTransientKind, number> = {
  ...CELEBRATION_DURATIONS_MS,
  merging: 20_005,
  other_channel_ath: 10_000,
  contributions: ZELVANE_CONTRIBUTIONS_DWELL_MS,
};

export const isAthReached = (payload: ZelvanePayload): boolean => payload.allTimeHighState === 'REACHED';

export const isCommunityReached = (payload: ZelvanePayload): boolean =>
  payload.zelvaneType === 'COMMUNITY' && payload.expanded?.community?.reached === true;

export const isTreasureReached = (payload: ZelvanePayload): boolean =>
  isTreasureTrain(payload) && payload.expanded?.treasure?.reached === true;

interface CardSignals {
  levelUpActive?: boolean;
  /** A level-up of a shared train has just ended. */
  contributionsDue?: boolean;
}

/** A celebration that waits for its turn. */
interface Interlude {
  kind: ZelvaneTransientKind;
  dueAtMs: number;
}

interface RunningInterlude extends Interlude {
  endsAtMs: number;
}

interface Schedule extends CardSignals {
  payload: ZelvanePayload;
  /** Every milestone seen so far: a late message may take one back, and it must not play twice. */
  reached: ReadonlySet<string>;
  queue: readonly Interlude[];
  active: RunningInterlude | null;
}

/** Only pushes carry a merge, and it may bring a new train and card. So merges are remembered across mounts. */
const playedMerges = new WeakSet<object>();

function milestonesOf(payload: ZelvanePayload): Map<string, ZelvaneTransientKind> {
  const milestones = new Map<string, ZelvaneTransientKind>();
  if (isTreasureReached(payload)) milestones.set('treasure', 'treasure');
  if (isCommunityReached(payload)) milestones.set('community', 'community');
  if (isAthReached(payload)) milestones.set('ath', 'ath');
  // The panel names the first record only.
  const [record] = payload.expanded?.otherChannelRecords ?? [];
  if (record) milestones.set(`record:${record.id}`, 'other_channel_ath');
  return milestones;
}

function advance(last: Schedule | null, payload: ZelvanePayload, signals: CardSignals): Schedule {
  const before = last?.payload.zelvaneID === payload.zelvaneID ? last : null;
  const milestones = milestonesOf(payload);
  const merge = payload.mergeJoiningChannels;
  const due: ZelvaneTransientKind[] = [];
  if (merge && merge !== before?.payload.mergeJoiningChannels && !playedMerges.has(merge))
    due.push('merging');
  for (const [key, kind] of milestones) {
    // What the first expanded data reports was reached before the viewer came.
    const couldBeSeen = kind === 'ath' || before?.payload.expanded !== undefined;
    if (before && couldBeSeen && !before.reached.has(key)) due.push(kind);
  }
  if (signals.contributionsDue && !before?.contributionsDue) due.push('contributions');

  const isCurrent = ({ kind }: Interlude) => !(signals.levelUpActive && kind === 'contributions');
  const now = clock().now();
  const queue = [...(before?.queue ?? []), ...due.map((kind) => ({ kind, dueAtMs: now }))].filter(isCurrent);
  const running = before?.active && isCurrent(before.active) ? before.active : null;
  // An interlude that the level-up would cover waits for its end.
  const next = queue.find(({ kind }) => !signals.levelUpActive || outranksLevelUp(kind));
  const active = running ?? (next ? { ...next, endsAtMs: now + TRANSIENT_DURATIONS_MS[next.kind] } : null);
  return {
    ...signals,
    payload,
    reached: new Set([...(before?.reached ?? []), ...milestones.keys()]),
    queue: running ? queue : queue.filter((interlude) => interlude !== next),
    active,
  };
}

/** Drops what would be over by now, for a card that was hidden. */
function withoutPast(last: Schedule): Schedule {
  const now = clock().now();
  const queue = last.queue.filter(({ kind, dueAtMs }) => now < dueAtMs + TRANSIENT_DURATIONS_MS[kind]);
  return queue.length === last.queue.length ? last : { ...last, queue };
}

/** The interlude to show. A milestone plays once, when it is crossed; those due together queue. */
export function useZelvaneCelebration(
  payload: ZelvanePayload,
  { levelUpActive, contributionsDue }: CardSignals = {},
): ZelvaneTransientKind | null {
  const signals = { levelUpActive, contributionsDue };
  const [held, setHeld] = useState(() => advance(null, payload, signals));
  const isStale =
    held.payload !== payload ||
    held.levelUpActive !== levelUpActive ||
    held.contributionsDue !== contributionsDue;
  const schedule = isStale ? advance(held, payload, signals) : held;
  if (isStale) setHeld(schedule);

  const merge = payload.mergeJoiningChannels;
  useEffect(() => {
    if (merge) playedMerges.add(merge);
  }, [merge]);

  const { active } = schedule;
  // Runs again when a hidden card shows.
  useLayoutEffect(() => setHeld(withoutPast), []);
  useCardDeadline(active?.endsAtMs, () =>
    setHeld((last) => advance({ ...last, active: null }, last.payload, last)),
  );
  return active?.kind ?? null;
}
