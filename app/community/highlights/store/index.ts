export { lasting, lifetimeCountdown } from './lifetime';
export { isRaid, runsOut } from './order';
export {
  HighlightStackProvider,
  useAwaitedAnswer,
  useHighlightSelector,
  useHighlightStack,
  useIsZelvaneInProgress,
  useMaybeHighlightSelector,
  useMaybeHighlightStack,
} from './provider';
export {
  type HighlightCarousel,
  isInCarousel,
  selectCarousel,
  selectEarliestExpiry,
  selectHasRaid,
  selectHasRunningOut,
  selectHighlightCarousel,
  selectIsCalm,
  selectIsFrontHighlightExpanded,
} from './selectors';
export { createHighlightStackStore, type HighlightStackStore } from './store';
export {
  CommunityHighlightEventType,
  type HighlightDuration,
  type HighlightEvent,
  type HighlightInput,
  type HighlightItem,
  type HighlightStackState,
  isGiftSubBanner,
} from './types';
