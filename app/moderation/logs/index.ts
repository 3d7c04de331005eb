import { lazyComponent } from '#app/components';

export {
  type ModLogsCounts,
  type ModLogsTab,
  type ModLogsTabKey,
  useModLogsTabList,
  useViewerCardModLogs,
} from './summary';

/** Loaded on demand: most viewers who open a card moderate nothing. */
export const ModLogsView = lazyComponent(async () => (await import('./mod-logs-view')).ModLogsView);
