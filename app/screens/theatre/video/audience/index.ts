export { AudienceReports } from './audience-reports';
