export { FeedBottomScrim } from './bottom-scrim';
export { FeedContentLabelsTag } from './content-labels-tag';
export { FeedFocusOutline } from './focus-outline';
export { type CardLayout, CardLayoutContext, resolveCardLayout, useCardLayout } from './layout';
export { LivePillDotIcon } from './live-pill-dot-icon';
export { NestedHorizontalScrollGuard } from './nested-horizontal-scroll-guard';
export { fsStyles } from './styles';
