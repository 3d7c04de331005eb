export { lasting, lifetimeCountdown } from './lifetime';
export {
  HighlightStackProvider,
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
  selectHighlightCarousel,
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
