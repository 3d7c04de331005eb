export { defaultVodeDerQueueFilters, useVodeDerQueueFilters, VodeDerQueueFiltersProvider } from './context';
export { CaughtMessageReasonType, VodeDerCategory } from './vocabulary';
