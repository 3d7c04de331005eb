/*
 * Defines what is asked about a channel's drops campaigns, in two depths. The display query reads
 * what the channel offers, and the session query goes through the channel's `viewerDropCampaigns`
 * to add progress, tracks and pools. Both spread the same campaign and criteria fragments, so
 * those base fields agree. Two smaller queries fetch only a category or the campaigns' games.
 */
import { allowsFailedEntriesBut, graphql } from '#app/graphql';

// The returned document is not kept, as queries spread the fragment by its name.
graphql(`
  fragment ChannelDropsCampaign on DropsCampaign {
    id
    name
    brandName
    detailsURL
    startAt
    endAt
    imageURL
    hasViewerDismissedHighlight
    isPermanentlyDismissible
    game { id name displayName }
  }
`);

graphql(`
  fragment DropCriteria on DropProgressCriteria {
    requirementType
    requirements { minutesWatched subs nimboSubs }
    isRepeatable
    isAutoProgressable
    repeatableConfig {
      repeatableTimes
      resetIntervalSeconds
      isLastChanceExtensionEnabled
      shouldCompleteAllRepeatsToEarn
    }
    channels { id }
    categories { id displayName }
  }
`);

// `dropDetail` is asked for at both levels, because a badge can belong to the reward itself or to
// one in its pool.
graphql(`
  fragment DropRewardContents on DropReward {
    dropDetail { badge { id setID } }
    pool { id rewards { id name thumbnailURL dropDetail { badge { id setID } } } }
  }
`);

/**
 * The `context` of a channel's campaigns. One picture or category that fails must not hide all drops, but without these fields a
 * reward would seem to ask for nothing, or not to be earned.
 */
export const DROPS_CONTEXT = allowsFailedEntriesBut('progressCriteria', 'self');

/**
 * Without `self`, nothing here tells whether a reward can be claimed.
 */
export const CHANNEL_DROPS_CAMPAIGNS_QUERY = graphql(`
  query ChannelDropsCampaigns($channelID: ID!) {
    channelDropCampaigns(channelID: $channelID) {
      ...ChannelDropsCampaign
      rewardGroups {
        id
        name
        progressCriteria { ...DropCriteria }
        rewards { id name thumbnailURL distributionType }
      }
    }
  }
`);

/**
 * A claim sends the group's `id` with the `dropInstanceID` under `self`, so both must stay in the
 * selection.
 */
export const DROPS_SESSION_CAMPAIGNS_QUERY = graphql(`
  query DropsSessionCampaigns($channelID: ID!) {
    user(id: $channelID) {
      id
      channel {
        id
        viewerDropCampaigns {
          ...ChannelDropsCampaign
          status
          rewardGroups {
            id
            name
            track
            lane
            progressCriteria { ...DropCriteria }
            rewards {
              id
              name
              thumbnailURL
              distributionType
              isAccountConnected
              accountLinkURL
              ...DropRewardContents
            }
            leaderboardConfig { maxWinners reward { id name thumbnailURL distributionType } }
            self {
              status
              currentMinutesWatched
              currentSubs
              currentNimboSubs
              grantCount
              currentWindow { expiresAt }
              nextEligibleAt
              dropInstanceID
            }
          }
        }
      }
    }
  }
`);

export const DROPS_CHANNEL_CATEGORY_QUERY = graphql(`
  query DropsChannelCategory($channelID: ID!) {
    user(id: $channelID) { id broadcastSettings { id game { id displayName } } }
  }
`);

/**
 * By default Apollo's cache merges these campaigns by `id` with those of the session query.
 */
export const DROPS_CAMPAIGN_GAMES_QUERY = graphql(`
  query DropsCampaignGames($channelID: ID!) {
    user(id: $channelID) {
      id
      channel { id viewerDropCampaigns { id game { id name displayName } } }
    }
  }
`);
