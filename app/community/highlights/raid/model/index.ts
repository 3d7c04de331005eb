export {
  CANCEL_RAID_MUTATION,
  GO_RAID_MUTATION,
  isRaidTargetOffline,
  JOIN_RAID_MUTATION,
  LEAVE_RAID_MUTATION,
  RAID_TARGET_STREAM_QUERY,
  raidTargetStreamFormat,
} from './operations';
export { type RaidHighlightPayload, raidEventToAnnouncingHighlightPayload } from './payload';
export { creatorReadyAt, randomInt, totalRaidSeconds } from './timing';
export { type RaidIds, useRaidTracking } from './tracking';
