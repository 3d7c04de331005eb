/*
 * Holds the GraphQL documents for bans and the types derived from them. The queries and the
 * mutation select people through one shared fragment, so a user has the same fields wherever a ban
 * names one.
 */
import { type DocumentType, graphql } from '#app/graphql';

/**
 * Also used on its own to read a single user's known name from the cache.
 */
export const BAN_PARTY_FRAGMENT = graphql(`
  fragment PortalBanParty on User {
    id
    login
    displayName
  }
`);

export const BAN_STATUS_QUERY = graphql(`
  query PortalBanStatus($channelID: ID!, $targetUserID: ID!) {
    chatRoomBanStatus(channelID: $channelID, userID: $targetUserID) {
      bannedUser {
        ...PortalBanParty
      }
      createdAt
      expiresAt
      isPermanent
      reason
      moderator {
        ...PortalBanParty
      }
    }
  }
`);

/**
 * The strike status splits bans and timeouts into separate records, and names the moderator
 * `bannedBy` in one and `timedOutBy` in the other.
 */
export const STRIKE_STATUS_QUERY = graphql(`
  query PortalStrikeStatus($channelID: ID!, $targetUserID: ID!) {
    chatModeratorStrikeStatus(channelID: $channelID, userID: $targetUserID) {
      id
      moderatedUser {
        ...PortalBanParty
      }
      banDetails {
        createdAt
        reason
        bannedBy {
          ...PortalBanParty
        }
      }
      timeoutDetails {
        createdAt
        expiresAt
        expiresInMs
        reason
        timedOutBy {
          ...PortalBanParty
        }
      }
      warningDetails {
        reason
      }
    }
  }
`);

/**
 * Selects the same `ban` fields as the ban status query, so the answer can be written into that
 * query's cache entry. A field added there is needed here too. A refusal arrives as `error` within
 * the data.
 */
export const BAN_USER_MUTATION = graphql(`
  mutation PortalBanUser($input: BanUserFromChatRoomInput!) {
    banUserFromChatRoom(input: $input) {
      ban {
        bannedUser {
          ...PortalBanParty
        }
        createdAt
        expiresAt
        isPermanent
        reason
        moderator {
          ...PortalBanParty
        }
      }
      error {
        code
      }
    }
  }
`);

export type BanStatus = NonNullable<DocumentType<typeof BAN_STATUS_QUERY>['chatRoomBanStatus']>;
export type BanUserData = DocumentType<typeof BAN_USER_MUTATION>;

/** Adds the `__typename` that the cache needs on a hand-built record. */
export const typed = <Fields extends object>(__typename: string, fields: Fields): Fields => ({
  ...fields,
  __typename,
});
