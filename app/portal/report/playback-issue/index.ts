export { ReportPlaybackIssueSheet, type ReportPlaybackIssueSheetProps } from './sheet';
