/*
 * Requests the ad of one feed slot and reads the answer as a display or a video bid. The slot is
 * looked up among the feed's items so that its neighbours can go into the URL, and the shared
 * exchange sends the request. The response's content type then picks a reader: JSON holds a
 * display ad or wrapped VAST, while XML is VAST itself. The readers track the response, and
 * whatever they throw becomes a failed result in the exchange.
 */
import { adText } from '#app/ads/requests';
import {
  buildAdRequestProps,
  FEED_AD_PLAYER_PROPS,
  type FeedAdPlacementType,
  getFeedAdDisplayFormatFromPlacement,
  getFeedAdFormatFromPlacement,
} from '../model';
import { buildAdjacentItemsPayload, type FeedAdRequesterItem } from './adjacent-items';
import { readAppInstallFields, toDisplayBid } from './display-bid';
import {
  type AdResponse,
  type ExchangeOptions,
  exchangeWithAdServer,
  type FeedAdRequestResult,
} from './exchange';
import { buildFeedTessaryUrl, type FeedAdUrlParams } from './urls';
import { loadVastParser, type ParseVast } from './vast';

export interface FeedAdRequest extends ExchangeOptions {
  urlParams: FeedAdUrlParams;
  adPlacementId: string;
  adSessionId: string;
  adType: FeedAdPlacementType;
  /** All of the feed's items, the slot's own included. */
  adjacentItems: readonly FeedAdRequesterItem[];
  bitrateCapKbps?: number;
  parseVast?: ParseVast;
}

const VIDEO = 'MID_FEED_VIDEO';

async function readVast(vastXml: string, { parseVast, bitrateCapKbps }: FeedAdRequest) {
  // A parser passed by the caller skips the import. If the import fails, the request ends as a
  // failure.
  const parse = parseVast ?? (await loadVastParser());
  return { ...parse(vastXml, bitrateCapKbps), vastXml };
}

async function readJson(response: AdResponse, request: FeedAdRequest): Promise<FeedAdRequestResult> {
  const answer = await response.json();
  const vastXml = adText(answer.vast);
  if (!vastXml) {
    const bid = toDisplayBid(answer);
    response.trackDisplayBid(bid);
    return { success: true, bid, format: getFeedAdDisplayFormatFromPlacement(request.adType) };
  }
  // Tracked before the parser loads, so the response event goes out even if loading fails, and its
  // duration leaves parsing out.
  response.trackResponse({ format_name: VIDEO });
  const video = await readVast(vastXml, request);
  // The order of the spreads matters: the answer's app-install fields replace those of the parsed
  // ad, and its adId wins, so "outer" beats an "inner" in the VAST.
  const bid = { ...video, ...readAppInstallFields(answer), adId: adText(answer.adId) ?? video.adId };
  return { success: true, bid, format: VIDEO };
}

async function readXml(response: AdResponse, request: FeedAdRequest): Promise<FeedAdRequestResult> {
  const body = await response.text();
  // Taken before parsing, because the event is sent after it; this value replaces the later one
  // that trackResponse would measure.
  const timing = { request_duration: response.elapsedMs() };
  const bid = await readVast(body, request);
  // A VAST without ads is a no-fill: it tracks a response but no error events.
  if (bid.numberOfAds === 0) {
    response.trackResponse(timing);
    return { success: false, error: 'No ad available (empty VAST)' };
  }
  response.trackResponse({ ...timing, format_name: getFeedAdFormatFromPlacement(request.adType) ?? VIDEO });
  return { success: true, bid, format: VIDEO };
}

const READERS = new Map([
  ['application/json', readJson],
  ['application/xml', readXml],
  ['text/xml', readXml],
]);

/** Requests the ad of one slot. Never rejects. */
export function requestInFeedAd(request: FeedAdRequest): Promise<FeedAdRequestResult> {
  const { urlParams, adPlacementId, adSessionId, adType, adjacentItems, fetchImpl, track } = request;
  const index = adjacentItems.findIndex(({ type, id }) => type === 'FeedAd' && id === adPlacementId);
  // A slot that isn't in the list sends an empty array, not two fillers.
  const neighbours = index < 0 ? [] : buildAdjacentItemsPayload(adjacentItems, index);
  const formatName = getFeedAdDisplayFormatFromPlacement(adType);
  return exchangeWithAdServer({
    url: buildFeedTessaryUrl({ ...urlParams, adjacentItemsJSON: JSON.stringify(neighbours) }),
    requestProps: buildAdRequestProps({ formatName, adType, adSessionId }),
    playerProps: FEED_AD_PLAYER_PROPS,
    fetchImpl,
    track,
    read: async (response) => READERS.get(response.contentType)?.(response, request) ?? null,
  });
}
