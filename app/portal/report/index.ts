export { ADD_RECOMMENDATION_FEEDBACK_MUTATION, MWEB_REPORT_FEED_INTERACTIONS_MUTATION } from './feedback';
export {
  buildReportUrl,
  parseReportMessage,
  REPORT_BRIDGE_METHODS_JS,
  REPORT_WEBVIEW_URL,
  type ReportedContent,
} from './page';
export { REPORT_CONTENT_TYPE_ANCHOR_QUERY, REPORT_TARGET_QUERY } from './queries';
export { ReportWizard, type ReportWizardProps } from './wizard';
