/*
 * Holds the GraphQL documents for watch streaks: the viewer's settings in a channel, the reward
 * list with the current milestone, and the mutation that shares a milestone.
 */
import { type DocumentType, graphql } from '#app/graphql';

export const WATCH_STREAK_EXPERIMENT_QUERY = graphql(`
  query WatchStreakExperiment($channelID: ID!) {
    channelViewerMilestoneSettings(channelID: $channelID) {
      id
      isWatchStreakOptOut
      isInWatchStreakProgressExperiment
    }
  }
`);

export const REWARD_LIST_QUERY = graphql(`
  query PortalWatchStreakRewardList($channelID: ID!) {
    channel(id: $channelID) {
      id
      communityPointsSettings { earning { watchStreakPoints { points } } }
      self {
        id
        watchStreakMilestone {
          state
          watchStreakThreshold
          watchStreakCopoBonus
          watchStreakMilestone { id value shareStatus }
          missedStreams { state }
        }
      }
    }
  }
`);

/**
 * A refused share can arrive as an error code inside a successful response, so callers need to
 * check that field too.
 */
export const SHARE_MILESTONE_MUTATION = graphql(`
  mutation PortalShareMilestone($input: ShareViewerMilestoneInput!) {
    shareViewerMilestone(input: $input) { error { code } }
  }
`);

/**
 * Derived from the query, so a change to its selected fields changes this type for its users.
 */
export type RewardListData = DocumentType<typeof REWARD_LIST_QUERY>;
