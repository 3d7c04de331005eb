import { useMemo, useState } from 'react';
import { ALL_CURATION_CURATOR_ROLES, type CandidateClip, type CuratorRole } from './records';

export type RoleCounts = Readonly<Record<CuratorRole, number>>;

/** Filters candidates by curator role. Clips of an unknown role always pass. */
export function useCandidateFilter(candidates: readonly CandidateClip[]) {
  const [roles, setRoles] = useState<readonly CuratorRole[]>(ALL_CURATION_CURATOR_ROLES);

  const { clips, roleCounts } = useMemo(() => {
    const roleCounts = { CREATOR: 0, EDITOR: 0, COMMUNITY: 0 };
    for (const { curatorRole } of candidates) if (curatorRole !== 'UNKNOWN') roleCounts[curatorRole]++;
    const clips = candidates.filter(
      ({ curatorRole }) => curatorRole === 'UNKNOWN' || roles.includes(curatorRole),
    );
    return { clips, roleCounts };
  }, [candidates, roles]);
  const disabledRoles = ALL_CURATION_CURATOR_ROLES.filter((role) => roleCounts[role] === 0);

  /** Returns the new selection, or the very same list when the toggle is refused. */
  function toggleRole(role: CuratorRole): readonly CuratorRole[] {
    const next = ALL_CURATION_CURATOR_ROLES.filter((one) => roles.includes(one) !== (one === role));
    if (next.length === 0 || disabledRoles.includes(role)) return roles;
    setRoles(next);
    return next;
  }

  return {
    clips,
    roles,
    roleCounts,
    disabledRoles,
    toggleRole,
    reset: () => setRoles(ALL_CURATION_CURATOR_ROLES),
  };
}
