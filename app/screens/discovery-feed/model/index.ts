export {
  CARD_CORNER_RADIUS,
  CARD_SHADOW_ALPHA,
  CARD_SHADOW_OFFSET_Y_IOS,
  CARD_SHADOW_RADIUS_IOS,
  CREATOR_AVATAR_SIZE,
  CREATOR_INFO_PADDING,
  CREATOR_NAME_GAP,
  chunkRecapRows,
  clampRecapCards,
  DIVIDER_HEIGHT,
  DIVIDER_VERTICAL_SPACING,
  DIVIDER_WIDTH,
  FS_ICON_COLOR,
  FS_LANDSCAPE_VIDEO_ASPECT,
  FS_VERTICAL_VIDEO_ASPECT,
  freeScrollVideoHeight,
  GRADIENT_END_ALPHA,
  GRADIENT_HEIGHT,
  GRADIENT_MID_ALPHA,
  GRADIENT_MID_STOP,
  GRID_COLUMN_GAP,
  GRID_HORIZONTAL_PADDING,
  GRID_ROW_GAP,
  HEADER_ICON_GAP,
  HEADER_ICON_SIZE,
  MEDIA_SCRIM_OVERRIDE,
  MULTI_CARD_ASPECT,
  OVERLAY_ICON_COLOR,
  type RecapSlope,
  recapSlopeFor,
  SINGLE_CARD_ASPECT,
  STACK_BACK_INSET,
  STACK_FRONT_INSET,
  STACK_FRONT_OFFSET,
  STACK_SHEET_HEIGHT,
  STACK_TOP_PADDING,
  STATUS_PILL_SCRIM,
  SUBFEEDS_TO_BIG_SIX_GAP,
  SUBFEEDS_TO_FEED_ITEM_GAP,
  stackSheetInsets,
  TABS_BAR_PADDING_TOP,
  TABS_ROW_PADDING_BOTTOM,
  TABS_ROW_PADDING_END,
  VERTICAL_MEDIA_VIEWPORT_FRACTION,
} from './card-layout';
export {
  ANDROID_CLIPS_AV1_MODEL_DENYLIST_FLAG,
  isClipAv1DeniedForModel,
  resolveSupportedClipVideoCodecs,
} from './clip-codecs';
export {
  allowedContainerTypenames,
  type CwtSeries,
  containerCwtSeries,
  createContainerLookup,
  defineContainer,
  type FeedContainerData,
  feedShelfData,
  feedStreamData,
  feedVideoData,
  getContainerDisplayProps,
  getRegisteredContentId,
} from './containers';
export { getContentId, liveChannelIdOf, type ResolveContentId } from './content-id';
export {
  CONTINUE_WATCHING_VOD_QUERY,
  type ContinueWatchingAnswer,
  type VideoContent,
} from './continue-watching-query';
export { clipsFeedDiscoverySurface, DISCOVERY_SURFACE } from './discovery-surface';
export { type ClipAsset, getDisplayedAsset, hasMultipleAssetTypes, isPortraitAsset } from './displayed-asset';
export {
  entryReferralFromParams,
  type FeedEntryReferral,
  feedEntryKey,
  referralForClip,
} from './entry-referral';
export {
  getRecsExplanationSelection,
  isAllClips,
  type RecsExplanationSelection,
  shelfHeaderAccessory,
  shelfHeading,
} from './explanation';
export { buildPendingImpressions, nodeToInteractionItem, reportsFeedInteractions } from './interactions';
export {
  type ClipContent,
  type FeedEdge,
  type FeedItemsAnswer,
  type FeedItemsPage,
  type FeedItemsVariables,
  type FeedNode,
  type FeedNodeOf,
  MWEB_VERTICAL_FEED_ITEMS_QUERY,
  type RecommendationExplanation,
  type StreamContent,
} from './items-query';
export {
  buildClipProperties,
  buildClipSpeedControlProperties,
  buildFeedDataRequestProperties,
  buildFeedDataResponseProperties,
  buildItemDisplayEndProperties,
  buildItemDisplayProperties,
  buildLocation,
  buildRecapProperties,
  buildStreamProperties,
  buildSubfeedChipImpressionParams,
  buildVodProperties,
  buildWatchStreakImpression,
  buildWatchStreakInteraction,
  FOLLOWING_TAB_WATCH_STREAK_ELEMENT,
  type ItemDisplayProperties,
  recsExplanationLabelProperties,
  type SubfeedContext,
  trackSubfeedChipImpression,
  WATCH_STREAK_NAVIGATING_SUBSECTIONS,
} from './properties';
export type { RecapCard } from './recap-card';
export { mapRecapCards, parseAtMs, RECAPS_PREVIEWS_INPUT, RECAPS_PREVIEWS_QUERY } from './recap-previews';
export {
  buildFeedAdAttributes,
  buildFeedItemsVariables,
  DEFAULT_PAGE_SIZE,
  type FeedAdAttributes,
  type FeedLocation,
  type FeedRecommendationsContext,
  type FeedRequest,
  getFilteredFeedLocation,
  type Ingress,
  resolveFeedRecommendationsContext,
  type SubfeedFilter,
  type VideoCodec,
} from './request';
export { buildFeedShareEvent } from './share-event';
export { buildPageviewLocation, FEED_TAB_INDEX, type FeedTabKey, feedNavMedium, TABS } from './tabs';
export { refreshViewerCounts, streamsOfPage, useViewerCount } from './viewer-count';
