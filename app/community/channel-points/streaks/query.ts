import { type DocumentType, graphql } from '#app/graphql';

export const WatchStreakState = { ACTIVE: 'ACTIVE', NONE: 'NONE', SUSPENDED: 'SUSPENDED' } as const;

export const WatchStreakMissedStreamState = { RECOVERED: 'RECOVERED', SUSPENDED: 'SUSPENDED' } as const;

export const MilestoneShareStatus = {
  CAN_SHARE: 'CAN_SHARE',
  SHARED: 'SHARED',
  CAN_NOT_SHARE: 'CAN_NOT_SHARE',
  DO_NOT_SHARE: 'DO_NOT_SHARE',
  UNKNOWN: 'UNKNOWN',
} as const;

graphql(`
  fragment WatchStreakMissedStream on WatchStreakMissedStream {
    broadcastIdentifiers { id }
    startedAt
    endedAt
    state
    channel { id displayName name }
    expiresAt
  }
`);

export const WATCH_STREAK_MILESTONE_QUERY = graphql(`
  query RewardList($channelID: ID!, $shouldIncludeAllSuspendedStreaks: Boolean = false) {
    channelViewerMilestoneSettings(channelID: $channelID) { id isWatchStreakOptOut }
    channel(id: $channelID) {
      id
      self {
        id
        watchStreakMilestone(shouldIncludeAllSuspendedStreaks: $shouldIncludeAllSuspendedStreaks) {
          watchStreakMilestone { id value category achievementTimestamp shareStatus }
          watchStreakThreshold
          watchStreakCopoBonus
          state
          missedStreams { ...WatchStreakMissedStream }
          expiresAt
        }
      }
    }
  }
`);

export type WatchStreakAnswer = DocumentType<typeof WATCH_STREAK_MILESTONE_QUERY>;
