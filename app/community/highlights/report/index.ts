export { HighlightReportOutlet, openHighlightReport } from './outlet';
