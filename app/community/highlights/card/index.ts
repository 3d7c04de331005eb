export { HighlightCard, type HighlightCardProps } from './card';
export { HighlightChrome, type HighlightChromeProps, HostChromeContext } from './chrome';
export { HighlightFoot, HighlightFootSlotContext } from './foot';
export { HighlightFootBar } from './foot-bar';
export { HighlightHeader, HighlightHeaderLine, HighlightHeaderProvider, TapArea } from './header';
export {
  CARD_INSET_PX,
  CARD_MIN_HEIGHT_PX,
  HIGHLIGHT_CHROME_RESERVE_PX,
  HIGHLIGHT_FOOT_BAR_SIZE,
} from './metrics';
export {
  type HighlightBarSlot,
  HighlightBarSlotContext,
  type HighlightBarSpec,
  HighlightProgressBar,
  HighlightProgressBarPausedProvider,
  useHighlightBarSlot,
} from './progress-bar';
export {
  HighlightInViewContext,
  SkipHighlightAnimationsProvider,
  useSkipHighlightAnimations,
} from './skip-animations';
