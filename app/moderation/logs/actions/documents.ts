import { type DocumentType, graphql } from '#app/graphql';

graphql(`
  fragment modActionText on ModActionsLocalizedTextFragment {
    token {
      __typename
      ... on ModActionsLocalizedTextToken {
        text
      }
      ... on User {
        displayName
        login
        id
      }
      ... on UserError {
        key
      }
      ... on UserDoesNotExist {
        key
      }
    }
  }
`);

graphql(`
  fragment modActionTokens on ModActionsLocalizedText {
    localizedStringFragments {
      ...modActionText
    }
  }
`);

const TARGETED_ACTION_FRAGMENT = graphql(`
  fragment modLogsTargetedActionFragment on ModLogsTargetedAction {
    id
    localizedLabel {
      fallbackString
      ...modActionTokens
    }
    timestamp
    type
  }
`);

graphql(`
  fragment modLogsTargetedActionsConnectionFragment on ModLogsTargetedActionsConnection {
    count
    pageInfo {
      hasNextPage
    }
    edges {
      cursor
      node {
        id
        ...modLogsTargetedActionFragment
      }
    }
  }
`);

export const VIEWER_CARD_MOD_LOGS_QUERY = graphql(`
  query ViewerCardModLogs($channelID: ID!, $targetID: ID!) {
    viewerCardModLogs(channelID: $channelID, targetID: $targetID) {
      bans(first: 100) {
        __typename
        ...modLogsTargetedActionsConnectionFragment
      }
      unbans(first: 100) {
        __typename
        ...modLogsTargetedActionsConnectionFragment
      }
      timeouts(first: 100) {
        __typename
        ...modLogsTargetedActionsConnectionFragment
      }
      untimeouts(first: 100) {
        __typename
        ...modLogsTargetedActionsConnectionFragment
      }
      warnings(first: 100) {
        __typename
        ...modLogsTargetedActionsConnectionFragment
      }
      warningacknowledgements(first: 100) {
        __typename
        ...modLogsTargetedActionsConnectionFragment
      }
      unbanrequestcreations(first: 100) {
        __typename
        ...modLogsTargetedActionsConnectionFragment
      }
      unbanrequestapprovals(first: 100) {
        __typename
        ...modLogsTargetedActionsConnectionFragment
      }
      unbanrequestdenials(first: 100) {
        __typename
        ...modLogsTargetedActionsConnectionFragment
      }
    }
  }
`);

export type TargetedAction = DocumentType<typeof TARGETED_ACTION_FRAGMENT>;
export type ActionLists = NonNullable<DocumentType<typeof VIEWER_CARD_MOD_LOGS_QUERY>['viewerCardModLogs']>;
