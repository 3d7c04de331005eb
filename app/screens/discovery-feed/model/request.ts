/*
 * Builds the variables of a feed request, along with the parts that go into them: the context of
 * device and app, the ad attributes and the impressions still to be reported. Callers prepare
 * those parts first and hand them over in one FeedRequest, from which buildFeedItemsVariables
 * assembles the final shape without reading any outside state. Optional parts without a value are
 * mostly left out of the input instead of being sent as null. The builders of impressions and ad
 * attributes draw new ids, so a repeated call gives a different result.
 */
import { getGeoCountry, getUniqueID, type PlatformSession } from '#app/platform';
import { FEED_PLAYER_TYPE } from '#app/player';
import { type FeedInteractionInput, getKavelDeviceFields } from '#app/telemetry';
import { impressionOf } from './item-kinds';
import type { FeedEdge, FeedItemsVariables } from './items-query';

/** Where a feed request comes from. The service takes the names as they are. */
export type FeedLocation =
  | 'CATCHUP'
  | 'CLIPS'
  | 'CLIPS_CATEGORY'
  | 'CLIPS_FOLLOWS'
  | 'LIVE'
  | 'LIVE_CATEGORY'
  | 'LIVE_COLLECTION'
  | 'LIVE_FOLLOWS'
  | 'MOBILE_BROWSE_CLIPS'
  | 'MOBILE_BROWSE_LIVE'
  | 'UNKNOWN';

export type Ingress =
  | 'BROWSE_CATEGORY_CLIP'
  | 'FEED_TAB_DEFAULT'
  | 'FEED_TAB_NON_DEFAULT'
  | 'FEED_TAB_NON_DEFAULT_INELIGIBLE'
  | 'LUMETTA'
  | 'INELIGIBLE'
  | 'OTHER';

/** Narrows a session to one category or one collection. */
export type SubfeedFilter =
  { type: 'category'; categoryID: string } | { type: 'collection'; collectionID: string };

export interface FeedRecommendationsContext {
  appVersion?: string;
  clientApp: string;
  country?: string;
  deviceModel?: string;
  deviceOsVersion?: string;
  pageviewLocation: 'mobile_discovery_feed';
  pageviewMedium: 'feed';
  platform: string;
  userAgent?: string;
}

export interface FeedAdAttributes {
  firstFeedAdSessionID: string;
  isLumettaOnboardingRequest: boolean;
  isSubfeedsEligible: boolean;
}

export type VideoCodec = 'AVC' | 'HEVC' | 'AV1';
export const BASELINE_CLIP_VIDEO_CODECS: readonly VideoCodec[] = ['AVC', 'HEVC'];
/**
 * Extends the baseline list, so a codec added there is offered here too.
 */
export const AV1_CLIP_VIDEO_CODECS: readonly VideoCodec[] = [...BASELINE_CLIP_VIDEO_CODECS, 'AV1'];

/**
 * Applies when a request has a null or undefined limit. A limit of 0 is sent as it is.
 */
export const DEFAULT_PAGE_SIZE = 10;

/**
 * Picks the narrower location that matches the filter, where there is one. LIVE with a collection
 * becomes LIVE_COLLECTION, while CLIPS with a collection stays CLIPS, because no location exists
 * for that pair. Locations other than LIVE and CLIPS also come back unchanged.
 */
export function getFilteredFeedLocation(location: FeedLocation, filter?: SubfeedFilter | null): FeedLocation {
  if (!filter) return location;
  if (location === 'LIVE') return filter.type === 'category' ? 'LIVE_CATEGORY' : 'LIVE_COLLECTION';
  if (location === 'CLIPS' && filter.type === 'category') return 'CLIPS_CATEGORY';
  return location;
}

export interface FeedRequest {
  clientSessionID: string;
  /** The service's session id, once known. */
  sessionID?: string | null;
  requestID: string;
  feedLocation: FeedLocation;
  context: FeedRecommendationsContext;
  adAttributes: FeedAdAttributes;
  subfeedFilter?: SubfeedFilter | null;
  /** The clip that the feed starts from. */
  seedClipSlug?: string | null;
  limit?: number | null;
  fallbackCursor?: string | null;
  pendingInteractions?: readonly FeedInteractionInput[] | null;
  playerType?: string;
  supportedCodecs?: readonly VideoCodec[] | null;
}

const MAX_PENDING_IMPRESSIONS = 20;

/** The impressions that the request for the next page carries: those of the last loaded items. */
export function buildPendingImpressions(
  edges: readonly FeedEdge[],
  timestamp: string,
): FeedInteractionInput[] {
  // With 25 edges this is 5, so the last 20 are taken. The lower bound of 0 matters for short
  // lists: with 15 edges, a start of -5 would make slice return the last five only.
  const start = Math.max(0, edges.length - MAX_PENDING_IMPRESSIONS);
  return edges.slice(start).flatMap((edge, index) => {
    const feedImpressionInput = impressionOf(edge);
    if (!feedImpressionInput) return [];
    // The sequence number is the one-based place among all loaded edges, not among those sent:
    // with 25 edges, the first one is 5 + 0 + 1 = 6. An edge without an impression leaves a gap,
    // so the later numbers still match their places.
    return {
      interactionID: getUniqueID(),
      feedInteractionType: 'FEED_IMPRESSION',
      timestamp,
      sessionSequenceNumber: start + index + 1,
      feedImpressionInput,
    };
  });
}

export function buildFeedItemsVariables(request: FeedRequest): FeedItemsVariables {
  const { subfeedFilter, seedClipSlug, pendingInteractions, fallbackCursor, context, supportedCodecs } =
    request;
  // Spreading false, null or an empty string adds no key, so this object stays empty when there is
  // neither a filter nor a seed clip. The key count below then leaves feedLocationAttributes out
  // altogether.
  const attributes = {
    ...(subfeedFilter?.type === 'category' && { categoryIDAllowlist: [subfeedFilter.categoryID] }),
    ...(subfeedFilter?.type === 'collection' && { collectionIDAllowlist: [subfeedFilter.collectionID] }),
    ...(seedClipSlug && { seedClipSlug }),
  };
  // The client's session id stands in until the service's own is known. An empty list of pending
  // interactions is still sent, whereas an empty list of codecs is left out. Both lists are
  // copied, because the request holds them as readonly.
  return {
    input: {
      sessionID: request.sessionID ?? request.clientSessionID,
      requestID: request.requestID,
      limit: request.limit ?? DEFAULT_PAGE_SIZE,
      context,
      feedLocation: getFilteredFeedLocation(request.feedLocation, subfeedFilter),
      ingress: 'LUMETTA' satisfies Ingress,
      adAttributes: request.adAttributes,
      ...(Object.keys(attributes).length > 0 && { feedLocationAttributes: attributes }),
      ...(pendingInteractions && { pendingInteractions: [...pendingInteractions] }),
      ...(fallbackCursor && { fallbackCursor }),
    },
    platform: context.platform ?? '',
    playerType: request.playerType ?? FEED_PLAYER_TYPE,
    ...(supportedCodecs?.length && { supportedCodecs: [...supportedCodecs] }),
  };
}

/**
 * Country, device model and user agent get a key only when they have a value. The app and OS
 * versions keep theirs even when undefined.
 */
export function buildFeedRecommendationsContext(
  facts: Omit<FeedRecommendationsContext, 'pageviewLocation' | 'pageviewMedium'>,
): FeedRecommendationsContext {
  const { appVersion, clientApp, country, deviceModel, deviceOsVersion, platform, userAgent } = facts;
  return {
    appVersion,
    clientApp,
    ...(country && { country }),
    ...(deviceModel && { deviceModel }),
    deviceOsVersion,
    pageviewLocation: 'mobile_discovery_feed',
    pageviewMedium: 'feed',
    platform,
    ...(userAgent && { userAgent }),
  };
}

export function resolveFeedRecommendationsContext({
  platform = 'android',
  appVersion,
}: Pick<PlatformSession, 'platform' | 'appVersion'>): FeedRecommendationsContext {
  // The telemetry fields are read as optional strings, so a device field that is absent comes out
  // as undefined.
  const { os_version: deviceOsVersion, device_model: deviceModel } = getKavelDeviceFields() as Partial<
    Record<string, string>
  >;
  const country = getGeoCountry();
  return buildFeedRecommendationsContext({
    platform,
    clientApp: platform,
    appVersion,
    deviceOsVersion,
    deviceModel,
    country,
  });
}

/**
 * Each call draws a new ad session id, so keep the result for as long as the id has to stay the
 * same.
 */
export const buildFeedAdAttributes = (isSubfeedsEligible: boolean): FeedAdAttributes => ({
  firstFeedAdSessionID: getUniqueID(),
  isLumettaOnboardingRequest: false,
  isSubfeedsEligible,
});
