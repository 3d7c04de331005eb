export {
  CHEST_IMAGE_URLS,
  chestArtArrangementFor,
  chestArtLookFor,
  chestIconStyle,
  openChestStillStyle,
  openChestStillURL,
  prefetchChestArt,
} from './assets';
export { buildClaimedEmoteSummary, type ChestOpenResult, emoteRarityFromTier } from './claim';
export {
  type CollectibleEmote,
  type CollectionGroup,
  collectibleStateFor,
  collectionCompletionPercent,
  type LegendaryCollection,
  ownedTokensOf,
} from './collection';
export { type ChestCounts, chestCountsFromGrant, totalChests } from './counts';
export {
  CollectionOpenSource,
  chestSessionMetaFrom,
  EmoteChestFunnelAction,
  EmoteChestFunnelStep,
  trackChestNotificationImpression,
  trackEmoteChestFunnel,
} from './events';
export { type ChestInventory, useChestInventory } from './inventory';
export { emoteChestHeading, legendaryEmotesMessages } from './messages';
export { OpenChestsRefused, useChestOpenResults, useOpenChests } from './open';
export {
  EMOTE_LEVELING_FLAG,
  useEmoteLevelingEnabled,
  useEmoteLevelingFlag,
  useLegendaryEmoteCollection,
  useMarkLegendaryEmotesOwned,
} from './season';
export { useShareChestResults } from './share';
export { useEmoteLevelingSheetTracking } from './sheet-tracking';
