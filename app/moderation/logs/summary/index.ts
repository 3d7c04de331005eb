export type { ModLogsCounts, ModLogsTabKey } from './counts';
export { type ModLogsTab, useModLogsTabList } from './tab-list';
export { useRefetchOnStrike } from './use-refetch-on-strike';
export { useViewerCardModLogs } from './use-viewer-card-mod-logs';
