import { graphql } from '#app/graphql';

/** The report page knows its target by login. */
export const REPORT_TARGET_QUERY = graphql(`
  query ReportWizardTarget($id: ID!) {
    user(id: $id, lookupType: ALL) {
      id
      login
    }
  }
`);

/** Which of the given kinds of content the service takes reports about. */
export const REPORT_CONTENT_TYPE_ANCHOR_QUERY = graphql(`
  query ReportWizardContentTypeAnchor($content: [ReportContentType!], $reportSessionID: ID!) {
    reportWizard(content: $content, reportSessionID: $reportSessionID) {
      reportableContent {
        id
        type
      }
    }
  }
`);
