import { useEffect, useLayoutEffect, useState } from 'react';
import { clock } from '#app/platform';
import type { ZelvanePayload } from '../../kernel';
import { milestonesOf, ZELVANE_CONTRIBUTIONS_DWELL_MS } from '../model';
import { outranksLevelUp, type ZelvaneTransientKind } from './select-panel';
import { useCardDeadline } from './use-card-deadline';

const CELEBRATION_DURATIONS_MS = { ath: 8505, treasure: 17_050, community: 19_050 };

const TRANSIENT_DURATIONS_MS: Record<ZelvaneTransientKind, number> = {
  ...CELEBRATION_DURATIONS_MS,
  merging: 20_005,
  other_channel_ath: 10_000,
  contributions: ZELVANE_CONTRIBUTIONS_DWELL_MS,
};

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

const isOver = ({ kind, dueAtMs }: Interlude): boolean =>
  clock().now() >= dueAtMs + TRANSIENT_DURATIONS_MS[kind];

function advance(last: Schedule | null, payload: ZelvanePayload, signals: CardSignals): Schedule {
  const before = last?.payload.zelvaneID === payload.zelvaneID ? last : null;
  const milestones = milestonesOf(payload);
  const merge = payload.mergeJoiningChannels;
  const now = clock().now();
  const noted: Interlude[] = [];
  if (merge && merge !== before?.payload.mergeJoiningChannels && !playedMerges.has(merge))
    noted.push({ kind: 'merging', dueAtMs: payload.mergeSeenAt ?? now });
  for (const [key, kind] of milestones) {
    // What the first expanded data reports was reached before the viewer came.
    const couldBeSeen = kind === 'ath' || before?.payload.expanded !== undefined;
    if (before && couldBeSeen && !before.reached.has(key))
      noted.push({ kind, dueAtMs: payload.milestonesSeenAt?.[key] ?? now });
  }
  if (signals.contributionsDue && !before?.contributionsDue)
    noted.push({ kind: 'contributions', dueAtMs: now });

  const isCurrent = ({ kind }: Interlude) => !(signals.levelUpActive && kind === 'contributions');
  // A card that was hidden learns late of what it missed.
  const due = noted.filter((interlude) => !isOver(interlude));
  const queue = [...(before?.queue ?? []), ...due].filter(isCurrent);
  const running = before?.active && isCurrent(before.active) ? before.active : null;
  // An interlude that the level-up would cover waits for its end.
  const next = queue.find(({ kind }) => !signals.levelUpActive || outranksLevelUp(kind));
  const startsAtMs = next && due.includes(next) ? next.dueAtMs : now;
  const active =
    running ?? (next ? { ...next, endsAtMs: startsAtMs + TRANSIENT_DURATIONS_MS[next.kind] } : null);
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
  const queue = last.queue.filter((interlude) => !isOver(interlude));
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
