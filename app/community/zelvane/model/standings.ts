import type { ZelvaneContribution, ZelvanePayload, ZelvaneStandings } from '../../kernel';

export const liveStandings = ({ expanded }: ZelvanePayload): ZelvaneStandings => ({
  contributions: expanded?.sharedContributions ?? [],
  total: expanded?.sharedTrainTotal ?? 0,
});

/** The standings to show: as the level began, or the live ones while nothing is tracked. */
export function sharedContributionSnapshots(payload: ZelvanePayload): {
  previous: ZelvaneStandings | null;
  current: ZelvaneStandings;
} {
  const { previous = null, current } = payload.sharedProgressSnapshots ?? {};
  return { previous, current: current && current.total > 0 ? current : liveStandings(payload) };
}

/** The channels that are still in the shared chat; null while its participants are unknown. */
export const activeSharedContributionIDs = (payload: ZelvanePayload): ReadonlySet<string> | null =>
  payload.sharedChatParticipantIDs ? new Set([payload.channelID, ...payload.sharedChatParticipantIDs]) : null;

export const rankSharedContributions = (
  contributions: readonly ZelvaneContribution[],
  activeIDs: ReadonlySet<string> | null,
  mode: 'active' | 'departed',
): ZelvaneContribution[] =>
  contributions
    .filter(({ id, total }) => total > 0 && (activeIDs?.has(id) ?? true) === (mode === 'active'))
    .sort((a, b) => b.total - a.total);

export function rankedSharedContributions(payload: ZelvanePayload): ZelvaneContribution[] {
  const { contributions, total } = sharedContributionSnapshots(payload).current;
  return total > 0
    ? rankSharedContributions(contributions, activeSharedContributionIDs(payload), 'active')
    : [];
}
