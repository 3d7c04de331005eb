import { defineMessages } from '#app/components';

export const messages = defineMessages({
  title: { id: 'ReportWizard.title', defaultMessage: 'Report' },
  titleWithName: { id: 'ReportWizard.titleWithName', defaultMessage: 'Report {name}' },
  close: { id: 'ReportWizard.close', defaultMessage: 'Close' },
  loadFailed: { id: 'ReportWizard.loadFailed', defaultMessage: "The report page didn't load" },
  unknownTarget: { id: 'ReportWizard.unknownTarget', defaultMessage: "We can't find this account." },
  notReportable: { id: 'ReportWizard.notReportable', defaultMessage: "This content can't be reported." },
});
