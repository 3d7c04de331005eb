import { useEffect } from 'react';
import { useLatencyTracking } from '#app/telemetry';
import type { SubscribePromo } from './offers';
import { type PromotionAudience, useChannelPromotions } from './store';

/** The yearly campaign's discount on a subscription. */
export const usePromtideSubOffer = (audience: PromotionAudience): SubscribePromo | null =>
  useChannelPromotions(audience).promtide;

/** The discount that is meant for this viewer; a pushed one wins. Reports the subscribe button to page latency. */
export function useTargetedPromo(audience: PromotionAudience): SubscribePromo | null {
  const { pushed, targeted, isSettled } = useChannelPromotions(audience);
  const { reportInteractive } = useLatencyTracking('MobileSubscribeButtonWithPromo', {
    isNonCritical: true,
    ready: isSettled,
  });
  useEffect(() => {
    if (isSettled) reportInteractive();
  }, [isSettled, reportInteractive]);
  return pushed ?? targeted;
}
