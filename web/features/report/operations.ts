import { type DocumentType, graphql } from '#app/graphql';

export const REPORT_FORM_QUERY = graphql(`
  query ReportForm($login: String!, $content: ReportContentType!) {
    user(login: $login, lookupType: ALL) {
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

export const REPORT_CONTENT_MUTATION = graphql(`
  mutation ReportContent($input: ReportContentInput!) {
    reportContent(input: $input) {
      error {
        code
      }
    }
  }
`);

export type ReportReason = NonNullable<DocumentType<typeof REPORT_FORM_QUERY>['reportReasons']>[number];

export interface ReportTarget {
  id: string;
  /** As it is shown to the viewer. */
  name: string;
}
