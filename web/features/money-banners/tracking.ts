/*
 * Sends one analytics event for each upsell shown. The two exported after-ad trackers come from
 * one curried builder, which fixes the slot and the `after_ad` trigger, so a caller passes just
 * the channel, the product and the upsell session.
 */
import { pageTracking } from '#web/platform';

export interface UpsellImpression {
  channel_id?: string;
  upsell_product: string;
  upsell_session_id: string;
  upsell_slot: string;
  upsell_trigger: string;
}

export function trackUpsellImpression(properties: UpsellImpression): void {
  pageTracking.track('upsell_impression', { ...properties });
}

const afterAdTracker =
  (slot: string) =>
  (channelID: string, product: string, upsellSessionID: string): void =>
    trackUpsellImpression({
      channel_id: channelID,
      upsell_product: product,
      upsell_session_id: upsellSessionID,
      upsell_slot: slot,
      upsell_trigger: 'after_ad',
    });

export const trackBelowVideoAfterAdUpsell = afterAdTracker('below_video');
export const trackDisplayAdAfterAdUpsell = afterAdTracker('SDA');
