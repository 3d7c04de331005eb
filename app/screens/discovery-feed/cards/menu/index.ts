export { useClipAutoAdvancePreference } from './auto-advance';
export { useFeedItemSheets } from './item-sheets';
export { buildRecFeedbackItem } from './rec-feedback';
export { FeedStaffDebugProvider, type StaffDebugSource, useStaffDebugInfoGetter } from './staff-debug';
