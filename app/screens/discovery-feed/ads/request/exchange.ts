import { tessaryRequestInit } from '#app/ads/requests';
import {
  type AnalyticsProperties,
  abortAfter,
  clock,
  isRecord,
  noop,
  RESPONSE_LIMIT_MS,
  readOutsideAnswer,
} from '#app/platform';
import type { Track } from '#app/telemetry';
import { adSizeOf, type DisplayAdBid, type FeedAdBid, type FeedAdFormat, hasCreative } from '../model';

/** How long a slot or the headliner waits for its ad. A late answer is still tracked. */
export const FEED_AD_TIMEOUT_MS = 8000;

export type FeedAdRequestResult<Bid = FeedAdBid> =
  { success: true; bid: Bid; format?: FeedAdFormat } | { success: false; error: string };

export interface ExchangeOptions {
  fetchImpl?: typeof fetch;
  track?: Track;
}

/** The body of a 200 response, with the calls that track what it held. */
export interface AdResponse {
  contentType: string;
  text(): Promise<string>;
  /** Rejects unless the body is a JSON object. */
  json(): Promise<Record<string, unknown>>;
  elapsedMs(): number;
  trackResponse(more: AnalyticsProperties): void;
  trackDisplayBid(bid: DisplayAdBid): void;
}

interface Exchange<Bid> extends ExchangeOptions {
  url: string;
  requestProps: AnalyticsProperties;
  /** Player properties, for the request's and the response's event only. */
  playerProps?: AnalyticsProperties;
  /** Reads the ad from a response; null for a content type that it doesn't support. */
  read(response: AdResponse): Promise<FeedAdRequestResult<Bid> | null>;
}

export const describeFailure = (error: unknown): string =>
  (isRecord(error) && typeof error.message === 'string' && error.message) || 'Unknown error';

/** Sends one request to the ad server and tracks its outcome. Never rejects. */
export async function exchangeWithAdServer<Bid>(exchange: Exchange<Bid>): Promise<FeedAdRequestResult<Bid>> {
  const { url, requestProps, playerProps, fetchImpl = fetch, track = noop } = exchange;
  const startedAt = clock().now();
  const elapsedMs = () => clock().now() - startedAt;
  const trackOutcome = (event: string, more: AnalyticsProperties) =>
    track(event, { ...requestProps, ...more, stitched: false });
  const trackResponse = (more: AnalyticsProperties) =>
    trackOutcome('tessary_request_response', { ...playerProps, request_duration: elapsedMs(), ...more });

  function trackDisplayBid(bid: DisplayAdBid): void {
    const served = { ad_size: adSizeOf(bid), available_impressions: Number(hasCreative(bid)) };
    trackResponse(served);
    trackOutcome('ad_csai_bid_parse_success', served);
    trackOutcome('ad_csai_served_impressions', served);
  }

  try {
    track('tessary_request', { ...requestProps, ...playerProps, ad_server: 'tessary_mafs' });
    const response = await abortAfter(RESPONSE_LIMIT_MS, (signal) =>
      fetchImpl(url, { ...tessaryRequestInit(), signal }),
    );
    if (response.status === 204) {
      trackResponse({ available_impressions: 0 });
      trackOutcome('ad_csai_served_impressions', { available_impressions: 0 });
      return { success: false, error: 'No ad available (204 no-fill)' };
    }
    if (response.status !== 200) throw new Error(`Unexpected status code: ${response.status}`);
    const contentType = response.headers.get('Content-Type')?.split(';')[0]?.trim().toLowerCase() ?? '';
    const result = await exchange.read({
      contentType,
      text: () => readOutsideAnswer(response),
      async json() {
        const body: unknown = JSON.parse(await readOutsideAnswer(response));
        if (!isRecord(body)) throw new Error('The response is not a JSON object');
        return body;
      },
      elapsedMs,
      trackResponse,
      trackDisplayBid,
    });
    if (!result) throw new Error(`Unexpected content type: ${contentType}`);
    return result;
  } catch (error) {
    const message = describeFailure(error);
    trackOutcome('tessary_request_error', {
      error_message: message,
      request_duration: elapsedMs(),
      browser: '',
    });
    trackOutcome('ad_csai_bid_parse_error', { error: message, browser: '', sdk: '', is_mafs: false });
    return { success: false, error: `Network failure: ${message}` };
  }
}
