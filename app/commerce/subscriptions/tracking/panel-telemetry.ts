import { useEffect, useRef, useState } from 'react';
import { clock, noop, useTrack } from '#app/platform';
import { type Track, useLatencyParent } from '#app/telemetry';
import type { SubscriptionPurchaseOption } from '../offers';

const LATENCY_MARK = {
  key: 'support-panel-menu-rendered',
  group: 'SupportPanelMenu',
  label: 'support panel menu render time',
  benchmark: 1000,
};

/** Reports the time from the first render until `ready` is first true. */
export function useSupportPanelLatency(ready: boolean): void {
  const root = useLatencyParent()?.root;
  const [startTimestamp] = useState(() => clock().now());
  const isDone = useRef(false);
  useEffect(() => {
    if (!ready || isDone.current) return;
    isDone.current = true;
    root?.reportCustomEvent({ ...LATENCY_MARK, startTimestamp });
  }, [ready, root, startTimestamp]);
}

const SCROLL_PROPS = {
  onScroll: noop,
  onScrollBeginDrag: noop,
  onMomentumScrollEnd: noop,
  scrollEventThrottle: 150,
};

/** The props of the subscribe page's scroll area. By design, scrolling sends no event. */
export const useSubscribeScrollToBottomTracking = () => SCROLL_PROPS;

export function trackPromotionImpression(
  track: Track,
  element: string,
  ids: { channelId: string; offerId: string; promotionId: string; promotionInstanceId?: string },
): void {
  track('commerce_promotion_element_impression', {
    channel_id: ids.channelId,
    offer_id: ids.offerId,
    promotion_id: ids.promotionId,
    promotion_element: element,
    ...(ids.promotionInstanceId && { promotion_instance_id: ids.promotionInstanceId }),
  });
}

/** Reports each targeted promotion in the subscription grid once per mount. */
export function useSubscriptionPromotionImpressions(
  options: readonly SubscriptionPurchaseOption[],
  channelId: string | undefined,
  skip = false,
): void {
  const track = useTrack();
  const [reported] = useState(() => new Set<string>());
  useEffect(() => {
    if (skip || !channelId) return;
    for (const { id, offerID, promotionID, promotionInstanceID, eligibilityFilters } of options) {
      if (eligibilityFilters.length === 0 || !promotionID || reported.has(id)) continue;
      reported.add(id);
      trackPromotionImpression(track, 'sub_modal_offer', {
        channelId,
        offerId: offerID,
        promotionId: promotionID,
        promotionInstanceId: promotionInstanceID,
      });
    }
  }, [options, channelId, skip, track, reported]);
}
