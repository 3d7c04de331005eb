// No page shows these pieces yet. They run at /wv/dev-only-page?scene=chat. What the app shows is in `app/`.

export type { LegendaryCollection } from './legendary/collection';
export { useLegendaryEmoteSeason } from './legendary/use-legendary-emote-season';
export { legendaryEmoteVariants, legendaryVariantParent, legendaryVariantTier } from './legendary/variants';
export { useAvailableEmoteSets } from './lists/available-sets';
export {
  emotesWithSrcSet,
  middleSourceOf,
  prepareEmoteSets,
  validEmoteSets,
  withEmoteSrcSet,
} from './lists/sets';
export { creatorEmoteDisplayName } from './lists/smileys';
export {
  FEATURED_EMOTE_IDS,
  sortEmoteSuggestions,
  topEmoteUsage,
  uniqueEmotesByToken,
} from './lists/suggestions';
export { ChatSurface, isOutsideClipComments } from './surfaces';
