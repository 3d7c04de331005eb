export { ReportUserModal, ReportWizardNew } from './dialogs';
export { IgnoreTrackingContext, trackChatIgnore } from './ignore-tracking';
export { ReportFlow } from './report-flow';
export { ReportMenuItem } from './report-menu-item';
export { parseReportSubject } from './subject';
