export { ExtensionsPanel } from './panel';
export { useReportExtension } from './report';
export { ExtensionsSheet } from './sheet';
