import {
  ANALYTICS_TYPES,
  type CommerceIndicator,
  type CommerceIndicatorAnalyticsType,
  resolveCommerceIndicatorAnalyticsType,
} from './indicator';

/** The places that compete for a channel's tag, the highest first. A Trovik takes the Zelvane's place. */
const RANKS = ['streamEvent', 'creatorBadgeDrop', 'zelvane', 'creatorPromo'] as const;

export type Rank = (typeof RANKS)[number];
export type Candidates = Partial<Record<Rank, CommerceIndicator>>;

export interface CommerceIndicatorReportEntry {
  kind: CommerceIndicatorAnalyticsType;
  eligible: boolean;
  shown: boolean;
}

/** How each rank's candidate fared, in order of rank. */
export type CommerceIndicatorReport = readonly CommerceIndicatorReportEntry[];

export const rankOf = ({ kind }: CommerceIndicator): Rank => (kind === 'trovik' ? 'zelvane' : kind);

/** Whether a channel has a candidate that only the experiment's treatment arm shows. */
export const dependsOnExperiment = ({ streamEvent, creatorBadgeDrop }: Candidates): boolean =>
  !!(streamEvent ?? creatorBadgeDrop);

/** Picks a channel's tag. Calls `isTreatment` only if the result depends on it: a read records an exposure. */
export function rankCandidates(
  all: Candidates,
  allowsTrovik: boolean,
  isTreatment: () => boolean,
): { shown?: CommerceIndicator; report?: CommerceIndicatorReport } {
  const candidates = all.zelvane?.kind === 'trovik' && !allowsTrovik ? { ...all, zelvane: undefined } : all;
  if (!RANKS.some((rank) => candidates[rank])) return {};
  const { streamEvent, creatorBadgeDrop, zelvane, creatorPromo } = candidates;
  const shown =
    dependsOnExperiment(candidates) && isTreatment()
      ? (streamEvent ?? creatorBadgeDrop)
      : (zelvane ?? creatorPromo);
  const report = RANKS.map((rank) => ({
    kind:
      rank === 'zelvane' ? (resolveCommerceIndicatorAnalyticsType(zelvane) ?? rank) : ANALYTICS_TYPES[rank],
    eligible: !!candidates[rank],
    shown: !!shown && candidates[rank] === shown,
  }));
  return { shown, report };
}
