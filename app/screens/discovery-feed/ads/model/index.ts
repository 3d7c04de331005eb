export {
  adSizeOf,
  aspectOf,
  type DisplayAdBid,
  type DsaVastInfo,
  type FeedAdBid,
  hasCreative,
  isVideoAdBid,
  type ParsedVast,
  type VastTrackingEvent,
  type VideoAdBid,
} from './bids';
export {
  currentFeedAdBitrateCapKbps,
  DEFAULT_FEED_AD_BITRATE_CAP_KBPS,
  feedAdBitrateCapKbps,
} from './bitrate-cap';
export {
  type FeedAdFormat,
  type FeedAdPlacementType,
  getFeedAdDisplayFormatFromPlacement,
  getFeedAdFormatFromPlacement,
  HEADLINER_FORMAT,
  HEADLINER_PLACEMENT,
  isFeedDisplayFormat,
} from './formats';
export { feedAdMediaHeight, feedAdRowHeight, placementTypeOf, slotAspectOf } from './layout';
export {
  buildAdRequestProps,
  buildDisplayAdCreativeIds,
  buildDisplayAdImpressionProps,
  buildDisplayAdWrapper,
  buildFeedAdEventProps,
  FEED_AD_PLAYER,
  FEED_AD_PLAYER_PROPS,
  FEED_AD_ROLL_TYPE,
  getTandrelTrackingProps,
  type TandrelInput,
} from './properties';
