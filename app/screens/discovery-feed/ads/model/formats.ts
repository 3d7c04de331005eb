/** "FIRST_FEED" or "MID_FEED". Any other value of the server's passes through unchanged. */
export type FeedAdPlacementType = string;

/** A video ad is "MID_FEED_VIDEO" in any slot. */
export type FeedAdFormat = 'FIRST_FEED_DISPLAY' | 'MID_FEED_DISPLAY' | 'MID_FEED_VIDEO';

export const HEADLINER_FORMAT = 'BDA';
export const HEADLINER_PLACEMENT = 'headliner';

const TRACKING_PLACEMENTS = new Map([
  ['FIRST_FEED', 'FIRST-FEED'],
  ['MID_FEED', 'MID-FEED'],
]);

export const getFeedAdFormatFromPlacement = (type: FeedAdPlacementType): FeedAdFormat | undefined =>
  type === 'FIRST_FEED' ? 'FIRST_FEED_DISPLAY' : undefined;

export const getFeedAdDisplayFormatFromPlacement = (type: FeedAdPlacementType): FeedAdFormat =>
  getFeedAdFormatFromPlacement(type) ?? 'MID_FEED_DISPLAY';

export const getFeedAdPlacementForTracking = (type: FeedAdPlacementType, mapped = true): string =>
  (mapped && TRACKING_PLACEMENTS.get(type)) || type;

export const isFeedDisplayFormat = (format: FeedAdFormat | undefined): boolean => format !== 'MID_FEED_VIDEO';
