import { type DocumentType, graphql } from '#app/graphql';

graphql(`
  fragment ModLogsSender on User {
    id
    login
    chatColor
    displayName
    displayBadges(channelID: $channelID) {
      id
      setID
      version
    }
  }
`);

graphql(`
  fragment viewerCardModLogsChatMessageFragment on ViewerCardModLogsChatMessage {
    id
    sentAt
    isDeleted
    lastUpdatedBy {
      id
      displayName
    }
    sender {
      ...ModLogsSender
    }
    content {
      text
      fragments {
        text
        content {
          __typename
          ... on Emote {
            emoteID: id
            setID
            token
          }
        }
      }
    }
  }
`);

graphql(`
  fragment viewerCardModLogsCaughtMessageFragment on ViewerCardModLogsCaughtMessage {
    id
    status
    sentAt
    resolvedAt
    caughtMessageReason {
      mainReason
      vodederFailure {
        category
        level
      }
      blockedTermFailure {
        includesPrivateTerm
        termsFound {
          id
        }
      }
    }
    sender {
      ...ModLogsSender
    }
    resolver {
      id
      login
      chatColor
      displayName
    }
    content {
      text
      fragments {
        text
        content {
          __typename
          ... on Emote {
            emoteID: id
            setID
            token
          }
          ... on VodeDer {
            isCensored
          }
        }
      }
    }
  }
`);

graphql(`
  fragment viewerCardModLogsModActionsMessageFragment on ViewerCardModLogsModActionsMessage {
    timestamp
    content {
      fallbackString
      ...modActionTokens
    }
  }
`);

export const VIEWER_CARD_MOD_LOGS_MESSAGES_QUERY = graphql(`
  query ViewerCardModLogsMessages($channelID: ID!, $targetID: ID!, $cursor: Cursor) {
    viewerCardModLogs(channelID: $channelID, targetID: $targetID) {
      messages(first: 50, after: $cursor) {
        __typename
        ... on ViewerCardModLogsMessagesError {
          code
        }
        ... on ViewerCardModLogsMessagesConnection {
          count
          edges {
            cursor
            node {
              __typename
              ...viewerCardModLogsChatMessageFragment
              ...viewerCardModLogsCaughtMessageFragment
              ...viewerCardModLogsModActionsMessageFragment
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

type ModLogs = NonNullable<DocumentType<typeof VIEWER_CARD_MOD_LOGS_MESSAGES_QUERY>['viewerCardModLogs']>;
type Connection = Extract<ModLogs['messages'], { __typename: 'ViewerCardModLogsMessagesConnection' }>;
export type MessageEdge = NonNullable<Connection['edges']>[number];
export type CaughtNode = Extract<MessageEdge['node'], { __typename: 'ViewerCardModLogsCaughtMessage' }>;
