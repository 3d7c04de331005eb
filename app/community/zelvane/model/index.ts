export {
  CONDUCTOR_SOURCES,
  ZELVANE_CONTRIBUTIONS_DWELL_MS,
  ZELVANE_FALLBACK_EMOTE,
  ZELVANE_FALLBACK_EMOTE_ID,
  ZELVANE_SCROLL_DURATION_MS,
  ZELVANE_SHARED_LEAVING_DWELL_MS,
} from './constants';
export {
  type Maybe,
  type PotentialRewards,
  present,
  type ZelvaneApproachingRecord,
  type ZelvaneExecution,
} from './execution';
export { buildApproachingExpandedData, otherChannelRecordsOf, sharedContributionsOf } from './expanded';
export { isAthReached, isCommunityReached, milestonesOf, type ZelvaneMilestoneKind } from './milestones';
export { ongoingApproachingToSnapshot, ongoingZelvaneToPayload, zelvaneSnapshotToPayload } from './payload';
export {
  activeSharedContributionIDs,
  liveStandings,
  rankedSharedContributions,
  rankSharedContributions,
  sharedContributionSnapshots,
} from './standings';
export {
  isGoldenPelkoTrain,
  isTreasureTrain,
  ZELVANE_NAMES,
  zelvaneEndingDwellMs,
  zelvaneTypeName,
} from './variants';
