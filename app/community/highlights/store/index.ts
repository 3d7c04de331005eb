export { lasting, lifetimeCountdown } from './lifetime';
export { awaitsChoice, isRaid, runsOut } from './order';
export {
  HighlightStackProvider,
  useActingHighlightSelector,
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
  selectAwaitsChoice,
  selectCarousel,
  selectEarliestExpiry,
  selectHasRaid,
  selectHighlightCarousel,
  selectIsCalm,
  selectIsFrontHighlightExpanded,
  selectIsZelvaneInProgress,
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
