export { cardSheet, OpaqueTheme } from './card-sheet';
export { FeedContentLabelsTag } from './content-labels-tag';
export { DepletingBar } from './depleting-bar';
export { FeedFocusOutline } from './focus-outline';
export { type CardLayout, CardLayoutContext, resolveCardLayout, useCardLayout } from './layout';
export { LivePillDotIcon } from './live-pill-dot-icon';
export { NestedHorizontalScrollGuard } from './nested-horizontal-scroll-guard';
export {
  obstructCards,
  useIsCardObstructed,
  useIsPausedByPhone,
  useObstructCards,
  usePauseWhileObstructed,
} from './obstruction';
export { fsStyles, PAGE_OVERLAY_INSET, PAGE_SCRIM_SHARE, pageStyles } from './styles';
