/*
 * Declares the GraphQL documents for a channel's boards and derives the row and board types from
 * their fragments. One query fetches the boards together with the settings and permissions that
 * decide which of them are shown, and another looks up names by user id.
 */
import { type DocumentType, graphql } from '#app/graphql';

const CHANNEL_LEADERBOARD_ITEM_FRAGMENT = graphql(`
  fragment channelLeaderboardItem on UserLeaderboardItem {
    id
    score
    rank
    user { id login displayName }
  }
`);

/**
 * Shared by the gift and Zib boards, which lets one merge function serve both.
 */
const CHANNEL_LEADERBOARD_FRAGMENT = graphql(`
  fragment channelLeaderboard on UserLeaderboard {
    id
    items { edges { cursor node { ...channelLeaderboardItem } } }
    myPosition { ...channelLeaderboardItem }
    secondsRemaining
  }
`);

/**
 * The curator hangs under the clip's assets, and toEntry takes it from the first asset.
 */
const CLIP_LEADERBOARD_ITEM_FRAGMENT = graphql(`
  fragment clipLeaderboardItem on ClipLeaderboardItem {
    id
    rank
    score
    clip {
      id
      slug
      title
      url
      assets { id thumbnailURL(height: 147) curator { id displayName login } }
    }
  }
`);

const CLIP_LEADERBOARD_FRAGMENT = graphql(`
  fragment clipLeaderboard on ClipLeaderboard {
    id
    items { edges { cursor node { ...clipLeaderboardItem } } }
    myPosition { ...clipLeaderboardItem }
    secondsRemaining
  }
`);

export const CHANNEL_LEADERBOARDS_QUERY = graphql(`
  query ChannelLeaderboards($channelID: ID!) {
    user(id: $channelID) {
      id
      settings {
        leaderboard { defaultLeaderboard timePeriod isSubGiftEnabled isCheerEnabled isClipEnabled }
      }
      cheer { id settings { id cheerMinimumZibs } }
      subscriptionProducts { id }
      stream { id }
      roles { isParticipatingDJ }
      channel {
        id
        leaderboardSet {
          subGift { ...channelLeaderboard }
          zibs { ...channelLeaderboard }
          clip { ...clipLeaderboard }
        }
      }
    }
    canCreateClip(broadcasterID: $channelID) { isAllowed errorCode }
    currentUser { id }
  }
`);

/**
 * Asks for many users at once, so one push message with several unknown users costs a single
 * request.
 */
export const LEADERBOARD_USER_IDENTITIES_QUERY = graphql(`
  query LeaderboardUserIdentities($ids: [ID!]) {
    users(ids: $ids) { id login displayName }
  }
`);

/**
 * The merge functions build values of these types by hand, so a field added to a fragment has to
 * be supplied there too.
 */
export type UserItem = DocumentType<typeof CHANNEL_LEADERBOARD_ITEM_FRAGMENT>;
export type UserBoard = DocumentType<typeof CHANNEL_LEADERBOARD_FRAGMENT>;
export type ClipItem = DocumentType<typeof CLIP_LEADERBOARD_ITEM_FRAGMENT>;
export type ClipBoard = DocumentType<typeof CLIP_LEADERBOARD_FRAGMENT>;
export type ChannelLeaderboardAnswer = DocumentType<typeof CHANNEL_LEADERBOARDS_QUERY>;
