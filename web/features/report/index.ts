export { ReportFlow } from './report-flow';
export { parseReportSubject } from './subject';
