import type { ZelvanePayload } from '../../kernel';
import { isTreasureTrain } from './variants';

export type ZelvaneMilestoneKind = 'treasure' | 'community' | 'ath' | 'other_channel_ath';

export const isAthReached = (payload: ZelvanePayload): boolean => payload.allTimeHighState === 'REACHED';

export const isCommunityReached = (payload: ZelvanePayload): boolean =>
  payload.zelvaneType === 'COMMUNITY' && payload.expanded?.community?.reached === true;

const isTreasureReached = (payload: ZelvanePayload): boolean =>
  isTreasureTrain(payload) && payload.expanded?.treasure?.reached === true;

/** The milestones that a train has reached, by a key that stays the same for as long as it runs. */
export function milestonesOf(payload: ZelvanePayload): Map<string, ZelvaneMilestoneKind> {
  const milestones = new Map<string, ZelvaneMilestoneKind>();
  if (isTreasureReached(payload)) milestones.set('treasure', 'treasure');
  if (isCommunityReached(payload)) milestones.set('community', 'community');
  if (isAthReached(payload)) milestones.set('ath', 'ath');
  // The panel names the first record only.
  const [record] = payload.expanded?.otherChannelRecords ?? [];
  if (record) milestones.set(`record:${record.id}`, 'other_channel_ath');
  return milestones;
}
