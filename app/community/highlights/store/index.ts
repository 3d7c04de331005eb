export {
  autoCollapse,
  autoExpand,
  dismissHighlight,
  type HighlightAction,
  type HighlightDispatch,
  markIntroPlayed,
  moveToHighlight,
  pruneExpired,
  pushHighlight,
  removeAll,
  removeHighlight,
  setCurrentIndex,
  setDuration,
  syncDismissals,
  toggleExpanded,
} from './actions';
export { lasting, lifetimeCountdown } from './lifetime';
export {
  createHighlightStackStore,
  HighlightStackProvider,
  useHighlightDispatch,
  useHighlightSelector,
  useHighlightStoreApi,
  useIsZelvaneInProgress,
  useMaybeHighlightDispatch,
  useMaybeHighlightSelector,
} from './provider';
export {
  type HighlightCarousel,
  isInCarousel,
  selectCarousel,
  selectEarliestExpiry,
  selectHighlightCarousel,
  selectIsFrontHighlightExpanded,
} from './selectors';
export {
  CommunityHighlightEventType,
  type HighlightDuration,
  type HighlightEvent,
  type HighlightItem,
  type HighlightStackState,
  isGiftSubBanner,
} from './types';
