/*
 * Defines two GraphQL queries about a chatter in a channel: one loads the profile and relationship
 * data of the card, the other the chatter's moderator role and the viewer's rights to change it.
 */
import { type DocumentType, graphql } from '#app/graphql';

/**
 * The target may be named by ID or by login, so both variables are nullable, while the channel ID
 * is required. It selects the channel itself and, as a user ID, its owner. The aliases keep the
 * two `user` selections apart in the result.
 */
export const CHAT_VIEWER_CARD_QUERY = graphql(`
  query ChatViewerCard($targetID: ID, $targetLogin: String, $channelID: ID!) {
    currentUser {
      id
      login
    }
    targetUser: user(id: $targetID, login: $targetLogin, lookupType: ALL) {
      id
      login
      displayName
      description
      profileImageURL(width: 300)
      bannerImageURL
      chatColor
      createdAt
      displayBadges(channelID: $channelID) {
        id
        setID
        title
        image2x: imageURL(size: DOUBLE)
      }
      socials {
        id
        name
        title
        url
      }
      relationTo(channelID: $channelID) {
        followedAt
        subscribedMonths
      }
      self {
        follower {
          followedAt
        }
      }
    }
    channel(id: $channelID) {
      id
      moderationSettings {
        canAccessViewerCardModLogs
      }
    }
    channelUser: user(id: $channelID) {
      id
      subscriptionProducts {
        id
        gifting {
          standard {
            offer {
              id
              eligibility {
                isEligible
              }
            }
          }
        }
      }
    }
  }
`);

/**
 * Derived from the query, so a field added or removed there changes this type too.
 */
export type ViewerCardData = DocumentType<typeof CHAT_VIEWER_CARD_QUERY>;

/**
 * The channel ID is passed twice, as `ID!` and as `String!`, because GraphQL doesn't accept a
 * variable of one type where an argument has the other.
 */
export const VIEWER_CARD_MOD_PERMISSIONS_QUERY = graphql(`
  query ViewerCardModPermissions(
    $targetLogin: String!
    $channelID: ID!
    $channelIDStr: String!
    $currentUserID: ID!
  ) {
    targetUser: user(login: $targetLogin, lookupType: ALL) {
      id
      isModerator(channelID: $channelIDStr)
    }
    channel(id: $channelID) {
      id
      canAddMod: hasPermission(userID: $currentUserID, permission: "moderation.roles.mod:add")
      canRemoveMod: hasPermission(userID: $currentUserID, permission: "moderation.roles.mod:remove")
    }
  }
`);
