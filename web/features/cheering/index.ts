// No page shows these pieces yet. They run at /wv/dev-only-page?scene=chat. What the app shows is in `app/`.

export {
  CHEER_BASE_PATH,
  CHEERMOTE_ACTIONS_PATH,
  cheermoteImageURL,
  preloadPromtideCheerIntroImage,
} from './assets';
export { ANONYMOUS_CHEERER, LAST_CHEERMOTE_PREFIX_KEY, ZibsBalanceMessageType } from './constants';
export { CheeringExperiment, CheeringExperimentGroup, isProjectPixieOneEnabled } from './experiments';
export {
  formatPinnedCheerRemaining,
  type PinnedCheer,
  type PinnedCheerLevel,
  PinnedCheerType,
  pinnedCheerColorClasses,
  pinnedCheerLevelFromName,
  pinnedCheerLevelsFromPush,
  pinnedCheerRemainingMs,
  pinnedCheerRemainingPercent,
  withoutPinnedCheer,
} from './pinned-cheers';
export { CheerTier, cheerTierColor, DEFAULT_CHEER_TIER } from './tiers';
