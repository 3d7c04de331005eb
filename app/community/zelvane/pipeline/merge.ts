import type { ZelvanePayload } from '../../kernel';

/** Brings the expanded data up to the level and milestones, which most messages report without it. */
function withCurrentExpanded(payload: ZelvanePayload): ZelvanePayload {
  const { expanded, level } = payload;
  if (!expanded) return payload;
  const { treasure, community } = expanded;
  const changes = {
    ...(expanded.currentLevel !== level && { currentLevel: level }),
    ...(payload.treasureDiscountReached &&
      treasure?.reached === false && { treasure: { ...treasure, reached: true } }),
    ...(payload.communityRewardReached &&
      community?.reached === false && { community: { ...community, reached: true } }),
  };
  return Object.keys(changes).length > 0 ? { ...payload, expanded: { ...expanded, ...changes } } : payload;
}

/** Merges an update into what is known of its train. An update omits the fields that haven't changed. */
export const mergeTrain = (known: Partial<ZelvanePayload>, update: ZelvanePayload): ZelvanePayload =>
  withCurrentExpanded({
    ...known,
    ...update,
    participantCount: update.participantCount || (known.participantCount ?? 0),
  });
