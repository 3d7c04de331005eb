/*
 * Builds the property objects that the tracking events of feed ads carry. The base set comes from
 * a slot's format, placement and session, and the event and wrapper builders extend it. Creative
 * ids and the impression payloads are derived from a display bid instead. Video events start from
 * a set of their own, with fixed defaults for what the caller doesn't know.
 */
import { FEED_PLAYER_TYPE } from '#app/player';
import { withoutMissing } from '#app/telemetry';
import { adSizeOf, type DisplayAdBid } from './bids';
import { type FeedAdPlacementType, getFeedAdPlacementForTracking } from './formats';

export const FEED_AD_EMITTING_SERVICE = 'Kestrane';
export const FEED_AD_SDK = 'QOLN';
export const FEED_AD_ROLL_TYPE = 'midroll';
export const FEED_AD_PLAYER = FEED_PLAYER_TYPE;

export const FEED_AD_PLAYER_PROPS = { roll_type: FEED_AD_ROLL_TYPE, player: FEED_AD_PLAYER } as const;

interface AdOpportunity {
  formatName: string;
  adType: FeedAdPlacementType;
  adSessionId: string;
}

/**
 * The session id goes out under two keys. The placement is mapped first, so MID_FEED is sent as
 * MID-FEED, while an unmapped value such as "headliner" stays as it is.
 */
export const buildAdRequestProps = ({ formatName, adType, adSessionId }: AdOpportunity) => ({
  format_name: formatName,
  ad_placement: getFeedAdPlacementForTracking(adType),
  ad_session_id: adSessionId,
  vexora_correlator: adSessionId,
});

export const buildFeedAdEventProps = (opportunity: AdOpportunity) => ({
  ...buildAdRequestProps(opportunity),
  stitched: false,
});

export const buildDisplayAdWrapper = (formatName: string, adType: FeedAdPlacementType, adSessionId: string) =>
  buildFeedAdEventProps({ formatName, adType, adSessionId });

export const buildDisplayAdCreativeIds = ({ adId, creativeCfId }: DisplayAdBid) => ({
  ad_id: adId,
  creative_id: creativeCfId,
  tas_line_item_id: adId,
  tas_creative_id: creativeCfId,
});

/**
 * Each id is sent twice with its own fallback: a missing adId becomes an empty string in ad_id but
 * null in tas_line_item_id. Both payloads share these values, and only the first one gets the
 * impression id.
 */
export function buildDisplayAdImpressionProps(bid: DisplayAdBid, formatName: string, impressionId: string) {
  const common = {
    format_name: formatName,
    ad_size: adSizeOf(bid),
    ad_id: bid.adId ?? '',
    creative_id: bid.creativeCfId ?? '',
    tas_line_item_id: bid.adId ?? null,
    tas_creative_id: bid.creativeCfId ?? null,
  };
  // The list wins over the single name, even when it is empty: it is then sent as the text "[]".
  // Null is sent only without a list and without a name.
  const advertisers = bid.advertisers ?? (bid.advertiserName ? [bid.advertiserName] : undefined);
  return {
    adImpression: { ...common, impression_id: impressionId },
    adClientImpression: {
      ...common,
      advertiser_id: advertisers ? JSON.stringify(advertisers) : null,
      pbyp_visible: false,
      emitting_service: FEED_AD_EMITTING_SERVICE,
      // Unlike the request's events, this one doesn't count an image.
      available_impressions: bid.creativeHtml ? 1 : 0,
    },
  };
}

export interface TandrelInput {
  durationActual?: number;
  availableImpression?: number;
  adId?: string;
  commercialId?: string;
  mainPlaySessionId?: string;
}

/** The properties that every client event of a video ad starts with. */
export const getTandrelTrackingProps = (input: TandrelInput) => ({
  emitting_service: FEED_AD_EMITTING_SERVICE,
  sdk: FEED_AD_SDK,
  duration_actual: input.durationActual ?? null,
  ad_size: null,
  allocation_strategy: '',
  available_impression: input.availableImpression ?? 0,
  stitched: false,
  ...withoutMissing({
    ad_id: input.adId,
    commercial_id: input.commercialId,
    main_play_session_id: input.mainPlaySessionId,
  }),
});
