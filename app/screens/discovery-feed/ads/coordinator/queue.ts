import { clock } from '#app/platform';
import type { Track } from '#app/telemetry';
import { currentFeedAdBitrateCapKbps, isVideoAdBid } from '../model';
import {
  type BuildUrlParams,
  describeFailure,
  FEED_AD_TIMEOUT_MS,
  type FeedAdRequest,
  type FeedAdRequesterItem,
  type FeedAdRequestResult,
  requestInFeedAd,
} from '../request';
import type { FeedAdSlot, FeedAdStore } from '../slots';

export interface AdQueueOptions {
  /** Builds the URL parameters of a slot's request. Without this function, nothing is requested. */
  buildUrlParams?: BuildUrlParams;
  requestAd?(request: FeedAdRequest): Promise<FeedAdRequestResult>;
  track?: Track;
  /** Called once for every slot that ends without an ad. */
  onAdRemoved?(placementId: string): void;
  /** Whether new requests may start; true by default. */
  interactive?: boolean;
  /** Whether any of the loaded feeds has the row of this ad session. */
  isLoaded?(adSessionId: string): boolean;
}

function buildAbortProps({ adSessionId, adType, bid, bidFormat }: FeedAdSlot) {
  const display = bid && !isVideoAdBid(bid) ? bid : undefined;
  return {
    bda_visibility_abort_reason: 'context_destroyed',
    bda_visibility_state: 'ABORT',
    ad_session_id: adSessionId,
    ad_placement: adType,
    format_name: bidFormat ?? 'MID_FEED_DISPLAY',
    ad_id: display?.adId ?? '',
    creative_id: display?.creativeCfId ?? '',
  };
}

/** Fills a store's slots one at a time, in order, and reports those that end empty. */
export function createAdQueue(
  store: FeedAdStore,
  getOptions: () => AdQueueOptions & { items: readonly FeedAdRequesterItem[] },
) {
  const reported = new Set<string>();

  async function fill(
    { adPlacementId: id, adSessionId }: FeedAdSlot,
    send: () => Promise<FeedAdRequestResult>,
  ): Promise<void> {
    const { markRequesting, markFilled, markFailed } = store.getState();
    let isSettled = false;
    function settle(result: FeedAdRequestResult): void {
      // After a start-over the same placement id may name another ad session's slot.
      if (isSettled || store.getState().slots.get(id)?.adSessionId !== adSessionId) return;
      isSettled = true;
      if (result.success) markFilled(id, result.bid, result.format ?? 'MID_FEED_DISPLAY');
      else markFailed(id, result.error || 'No ad available');
    }

    markRequesting(id);
    const timer = clock().setTimeout(
      () => settle({ success: false, error: 'Request timeout' }),
      FEED_AD_TIMEOUT_MS,
    );
    try {
      settle(await send());
    } catch (error) {
      settle({ success: false, error: describeFailure(error) });
    } finally {
      clock().clearTimeout(timer);
    }
  }

  return {
    startOver(): void {
      reported.clear();
      store.getState().reset(getOptions().isLoaded);
    },

    dispatchNext(): void {
      const { interactive = true, buildUrlParams, requestAd = requestInFeedAd, track, items } = getOptions();
      const { slots, currentInFlight, lastCreativeId, findNextInitialized } = store.getState();
      if (!interactive || !buildUrlParams || currentInFlight !== null) return;
      const id = findNextInitialized();
      const slot = id !== null && slots.get(id);
      if (!slot) return;
      const { adPlacementId, adSessionId, adType } = slot;
      const urlParams = buildUrlParams({ id, adSessionID: adSessionId, adType });
      if (!urlParams) return;
      void fill(slot, () =>
        requestAd({
          urlParams: { ...urlParams, blockedCreativeIds: lastCreativeId ? [lastCreativeId] : [] },
          adPlacementId,
          adSessionId,
          adType,
          adjacentItems: [...items],
          bitrateCapKbps: currentFeedAdBitrateCapKbps(),
          track,
        }),
      );
    },

    reportRemovals(): void {
      const { track, onAdRemoved } = getOptions();
      for (const [id, slot] of store.getState().slots) {
        if (slot.type !== 'NoAdReturned' || reported.has(id)) continue;
        reported.add(id);
        track?.('browse_display_ad_visibility_state', buildAbortProps(slot));
        onAdRemoved?.(id);
      }
    },
  };
}
