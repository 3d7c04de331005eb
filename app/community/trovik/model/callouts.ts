/** The strengths of a hit, weakest first. */
const HIT_TIERS = ['SWING', 'WHACK', 'SLAM', 'SMASH'] as const;
export type TrovikHitTier = (typeof HIT_TIERS)[number];

export interface TrovikHitEntry {
  kind: 'hit';
  displayName: string;
  tier: TrovikHitTier;
}

/** What the row above the prize shows: a hit, or an idle message. */
export type TrovikCalloutEntry = TrovikHitEntry | { kind: 'idle'; copy: 'cta' | 'rally' };
export type TrovikCalloutPhase = 'shown' | 'fading';

export const TROVIK_RESTING_CALLOUT: TrovikCalloutEntry = { kind: 'idle', copy: 'cta' };
export const TROVIK_INTRO_CALLOUTS: readonly TrovikCalloutEntry[] = [
  TROVIK_RESTING_CALLOUT,
  { kind: 'idle', copy: 'rally' },
];

export const TROVIK_HIT_DWELL_MS = 1500;
const TROVIK_HIT_DWELL_FAST_MS = 1000;
const TROVIK_HIT_DWELL_FASTEST_MS = 500;
const TROVIK_FAST_DWELL_QUEUE_DEPTH = 5;
const TROVIK_FASTEST_DWELL_QUEUE_DEPTH = 10;
const TROVIK_IDLE_DWELL_MS = 6000;
const TROVIK_MAX_QUEUED_HITS = 20;
export const TROVIK_CALLOUT_FADE_MS = 200;
/** How long the row stays empty before the resting callout returns. */
export const TROVIK_IDLE_CTA_DELAY_MS = 2000;

export const isHitEntry = (entry: TrovikCalloutEntry): entry is TrovikHitEntry => entry.kind === 'hit';

/** Hits show more briefly the more are waiting, so that a flood drains quickly. */
function trovikHitDwellMs(queuedHits: number): number {
  if (queuedHits >= TROVIK_FASTEST_DWELL_QUEUE_DEPTH) return TROVIK_HIT_DWELL_FASTEST_MS;
  return queuedHits >= TROVIK_FAST_DWELL_QUEUE_DEPTH ? TROVIK_HIT_DWELL_FAST_MS : TROVIK_HIT_DWELL_MS;
}

export const calloutDwellMs = (entry: TrovikCalloutEntry, queuedHits = 0): number =>
  isHitEntry(entry) ? trovikHitDwellMs(queuedHits) : TROVIK_IDLE_DWELL_MS;

const rankOf = ({ tier }: TrovikHitEntry) => HIT_TIERS.indexOf(tier);

/** Appends to a copy of the queue. A full queue drops its oldest weakest hit, or the new hit if that is weaker still. */
export function enqueueTrovikCallout(
  queue: readonly TrovikCalloutEntry[],
  entry: TrovikCalloutEntry,
): TrovikCalloutEntry[] {
  const hits = queue.filter(isHitEntry);
  if (!isHitEntry(entry) || hits.length < TROVIK_MAX_QUEUED_HITS) return [...queue, entry];
  const weakest = hits.reduce((found, hit) => (rankOf(hit) < rankOf(found) ? hit : found));
  if (rankOf(entry) < rankOf(weakest)) return [...queue];
  const position = queue.indexOf(weakest);
  return [...queue.slice(0, position), ...queue.slice(position + 1), entry];
}

export function sameCalloutEntry(
  a: TrovikCalloutEntry | undefined,
  b: TrovikCalloutEntry | undefined,
): boolean {
  if (a?.kind === 'hit' && b?.kind === 'hit') return a.displayName === b.displayName && a.tier === b.tier;
  if (a?.kind === 'idle' && b?.kind === 'idle') return a.copy === b.copy;
  return a === b;
}
