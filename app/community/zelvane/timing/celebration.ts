import { useEffect, useState } from 'react';
import { clock } from '#app/platform';
import type { ZelvanePayload } from '../../kernel';
import { isTreasureTrain, ZELVANE_CONTRIBUTIONS_DWELL_MS } from '../model';
import { outranksLevelUp, type ZelvaneTransientKind } from './select-panel';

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

/** A celebration, queued or showing. It is an object, so that two of one kind in a row each get their own timer. */
interface Interlude {
  kind: ZelvaneTransientKind;
}

interface Schedule extends CardSignals {
  payload: ZelvanePayload;
  /** Every milestone seen so far: a late message may take one back, and it must not play twice. */
  reached: ReadonlySet<string>;
  queue: readonly Interlude[];
  active: Interlude | null;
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
  const queue = [...(before?.queue ?? []), ...due.map((kind) => ({ kind }))].filter(isCurrent);
  const running = before?.active && isCurrent(before.active) ? before.active : null;
  // An interlude that the level-up would cover waits for its end.
  const active = running ?? queue.find(({ kind }) => !signals.levelUpActive || outranksLevelUp(kind)) ?? null;
  return {
    ...signals,
    payload,
    reached: new Set([...(before?.reached ?? []), ...milestones.keys()]),
    queue: queue.filter((interlude) => interlude !== active),
    active,
  };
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
  useEffect(() => {
    if (!active) return;
    const end = () => setHeld((last) => advance({ ...last, active: null }, last.payload, last));
    const timer = clock().setTimeout(end, TRANSIENT_DURATIONS_MS[active.kind]);
    return () => clock().clearTimeout(timer);
  }, [active]);
  return active?.kind ?? null;
}
