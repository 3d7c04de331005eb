export { RecommendedFollowsCalloutGraphic } from './graphic';
export { RecommendedFollowsPopover } from './popover';
export { type RecommendedFollowNudge, useRecommendedFollowNudge } from './use-nudge';
export { FOLLOW_CALLOUT_VARIANTS } from './variants';
