import { type DocumentType, graphql } from '#app/graphql';

const COMMENT_FRAGMENT = graphql(`
  fragment ModeratorComment on ModLogsComment {
    id
    timestamp
    text
    isShareable
    channel {
      id
      login
      primaryColorHex
    }
    author {
      id
      login
      displayName
      chatColor
    }
  }
`);

export const COMMENTS_QUERY = graphql(`
  query ViewerCardModLogsComments($channelID: ID!, $targetID: ID!, $cursor: Cursor) {
    viewerCardModLogs(channelID: $channelID, targetID: $targetID) {
      comments(first: 100, after: $cursor) {
        __typename
        ... on ModLogsCommentsError {
          code
        }
        ... on ModLogsCommentConnection {
          edges {
            __typename
            cursor
            node {
              ...ModeratorComment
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

export const SHARED_COMMENTS_QUERY = graphql(`
  query ViewerCardModLogsSharedComments($channelID: ID!, $targetID: ID!, $cursor: Cursor) {
    viewerCardModLogs(channelID: $channelID, targetID: $targetID) {
      sharedComments(first: 100, after: $cursor) {
        __typename
        ... on SharedModLogsCommentsError {
          code
        }
        ... on SharedModLogsCommentConnection {
          edges {
            __typename
            cursor
            node {
              ...ModeratorComment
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

export const CREATE_COMMENT_MUTATION = graphql(`
  mutation CreateModeratorComment($input: CreateModeratorCommentInput!) {
    createModeratorComment(input: $input) {
      comment {
        ...ModeratorComment
      }
    }
  }
`);

export const DELETE_COMMENT_MUTATION = graphql(`
  mutation DeleteModeratorComment($input: DeleteModeratorCommentInput!) {
    deleteModeratorComment(input: $input) {
      comment {
        ...ModeratorComment
      }
    }
  }
`);

export const BANS_SHARING_SETTINGS_QUERY = graphql(`
  query BansSharingSettings($channelLogin: String!) {
    channel(name: $channelLogin) {
      id
      moderationSettings {
        bansSharingSettings {
          __typename
          ... on BansSharingSettings {
            id
            isModCommentsSharingDisabled
          }
          ... on BansSharingSettingsError {
            code
          }
        }
      }
    }
  }
`);

export type CommentNode = DocumentType<typeof COMMENT_FRAGMENT>;
export type SharingSettingsData = DocumentType<typeof BANS_SHARING_SETTINGS_QUERY>;
