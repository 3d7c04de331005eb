/*
 * Holds the GraphQL operations of the mod logs and the types derived from them. The subject query
 * supplies the IDs that the access, log and delete operations take as input. Fragments are
 * registered by bare `graphql` calls and spread by name in the queries, so a fragment's name has
 * to change in both places. The types are read off the query results and follow a changed
 * selection by themselves.
 */
import { type DocumentType, graphql } from '#app/graphql';

// The global badges and the channel's own use this one selection, so both lists have the same
// shape and fit into one index.
graphql(`
  fragment PortalBadge on Badge {
    id
    setID
    version
    title
    clickAction
    imageURL(size: QUADRUPLE)
  }
`);

/**
 * Looks up both accounts by login in one request. The aliases keep the two `user` fields apart,
 * and either can come back null without the other.
 */
export const MOD_LOGS_SUBJECT_QUERY = graphql(`
  query ModLogsSubject($channelLogin: String!, $userLogin: String!) {
    badges {
      ...PortalBadge
    }
    channel: user(login: $channelLogin) {
      id
      displayName
      broadcastBadges {
        ...PortalBadge
      }
    }
    target: user(login: $userLogin) {
      id
      login
      displayName
      chatColor
      profileImageURL(width: 150)
    }
  }
`);

/**
 * Takes the channel's ID and not its login, so it can run only once the subject query has
 * answered.
 */
export const MOD_LOGS_ACCESS_QUERY = graphql(`
  query ModLogsAccessQuery($channelID: ID!) {
    channel(id: $channelID) {
      id
      moderationSettings {
        canAccessViewerCardModLogs
      }
    }
  }
`);

// `__typename` tells the kinds of content apart. A kind without a branch here arrives with nothing
// but that name and the piece's `text`.
graphql(`
  fragment PortalLoggedContent on MessageContent {
    fragments {
      text
      content {
        __typename
        ... on Emote {
          emoteID: id
        }
        ... on VodeDer {
          isCensored
        }
      }
    }
  }
`);

// Uses `$channelID` without declaring it, so a query that spreads this fragment must declare a
// variable of that name, as PortalModLogs does.
graphql(`
  fragment PortalLoggedSender on User {
    id
    login
    displayName
    chatColor
    displayBadges(channelID: $channelID) {
      id
      setID
      version
    }
  }
`);

/**
 * Reads up to 50 entries after `$cursor`, or the first page without one. Each edge carries its own
 * cursor because the next page is requested with that of the last edge. Mod actions are selected
 * without an `id`, so only their timestamp and content can identify them.
 */
export const MOD_LOGS_QUERY = graphql(`
  query PortalModLogs($channelID: ID!, $targetID: ID!, $cursor: Cursor) {
    viewerCardModLogs(channelID: $channelID, targetID: $targetID) {
      messages(first: 50, after: $cursor) {
        __typename
        ... on ViewerCardModLogsMessagesConnection {
          edges {
            cursor
            node {
              __typename
              ... on ViewerCardModLogsChatMessage {
                id
                sentAt
                isDeleted
                lastUpdatedBy {
                  id
                  login
                }
                sender {
                  ...PortalLoggedSender
                }
                content {
                  ...PortalLoggedContent
                }
              }
              ... on ViewerCardModLogsCaughtMessage {
                id
                sentAt
                sender {
                  ...PortalLoggedSender
                }
                content {
                  ...PortalLoggedContent
                }
              }
              ... on ViewerCardModLogsModActionsMessage {
                timestamp
                content {
                  fallbackString
                  localizedStringFragments {
                    token {
                      __typename
                      ... on ModActionsLocalizedTextToken {
                        text
                      }
                      ... on User {
                        id
                        login
                      }
                    }
                  }
                }
              }
            }
          }
          pageInfo {
            hasNextPage
          }
        }
      }
    }
  }
`);

/**
 * A refusal arrives as a `responseCode` in an ordinary response, so callers have to compare the
 * code and can't rely on an error being thrown.
 */
export const DELETE_MESSAGE_MUTATION = graphql(`
  mutation PortalDeleteChatMessage($input: DeleteChatMessageInput!) {
    deleteChatMessage(input: $input) {
      responseCode
    }
  }
`);

type Subject = DocumentType<typeof MOD_LOGS_SUBJECT_QUERY>;
export type LogBadge = NonNullable<Subject['badges']>[number];
export type LogTarget = NonNullable<Subject['target']>;

export type ModLogsData = DocumentType<typeof MOD_LOGS_QUERY>;
type Messages = NonNullable<ModLogsData['viewerCardModLogs']>['messages'];
/**
 * `messages` is a union, and this is the member that has edges. A result of another type counts as
 * a refusal.
 */
export type LogPage = Extract<Messages, { __typename: 'ViewerCardModLogsMessagesConnection' }>;
type LogNode = NonNullable<NonNullable<LogPage['edges']>[number]['node']>;
/**
 * Defined by exclusion: a further node type selected in the query would count as a message here
 * until it is excluded too.
 */
export type LoggedMessage = Exclude<LogNode, { __typename: 'ViewerCardModLogsModActionsMessage' }>;
