/*
 * Holds the GraphQL operations for reporting, and the types that the forms and dialogs share.
 */
import { type DocumentType, graphql } from '#app/graphql';

/**
 * The user can be looked up by login or by ID, so both variables are optional. `content` selects
 * which reasons are listed.
 */
export const REPORT_FORM_QUERY = graphql(`
  query ReportForm($login: String, $id: ID, $content: ReportContentType!) {
    user(login: $login, id: $id, lookupType: ALL) {
      id
      login
      displayName
    }
    reportReasons(content: $content) {
      id
      text
      hint
      needsDescription
    }
  }
`);

/**
 * A refusal can arrive as `error` in a normal response, so a request that succeeded isn't proof of
 * an accepted report.
 */
export const REPORT_CONTENT_MUTATION = graphql(`
  mutation ReportContent($input: ReportContentInput!) {
    reportContent(input: $input) {
      error {
        code
      }
    }
  }
`);

export const REPORT_MENU_ITEM_QUERY = graphql(`
  query ReportMenuItem($channelID: ID!) {
    requestInfo {
      countryCode
    }
    user(id: $channelID) {
      id
      stream {
        id
        createdAt
      }
    }
  }
`);

/**
 * The list may be null in the response, so null is removed before the type of one entry is taken.
 */
export type ReportReason = NonNullable<DocumentType<typeof REPORT_FORM_QUERY>['reportReasons']>[number];

export interface ReportTarget {
  id: string;
  login: string;
  /** The target's name as it is shown to the viewer. */
  name: string;
}
