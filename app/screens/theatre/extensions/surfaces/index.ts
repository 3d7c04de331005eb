export { ExtensionsPanel } from './panel';
export { ExtensionReportWizard } from './report';
export { ExtensionsSheet } from './sheet';
