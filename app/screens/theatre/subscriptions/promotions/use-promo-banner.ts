import { useMemo } from 'react';
import { useChannelPromotions } from '#app/commerce/promotions';
import { useLateBoundFlag } from '#app/platform';
import { isPromoBannersEnabled } from '#app/pubsub';
import { useChannel } from '#app/theatre-session';
import { pickTheatrePromo, promoKey, type TheatrePromo } from './promo';
import { previewPromoBanner, useBannerSessionStore, usePreviewPromo, usePromoDismissed } from './session';

export interface PromoBannerModel {
  promo: TheatrePromo;
  channelDisplayName: string;
  onDismiss(): void;
}

/** The banner for a signed-in viewer, or null. The next promotion doesn't take the place of a dismissed one. */
export function useTheatrePromoBanner(): PromoBannerModel | null {
  const { id: channelId, displayName, viewer } = useChannel();
  const isEnabled = useLateBoundFlag(isPromoBannersEnabled, false, viewer.isLoggedIn);
  const promotions = useChannelPromotions({ channelId, currentUserID: viewer.id });
  // Waits for all offers, so that a late response doesn't replace a banner that has just appeared.
  const promo = useMemo(() => (promotions.isSettled ? pickTheatrePromo(promotions) : null), [promotions]);
  const id = promo ? promoKey(promo) : '';
  const isDismissed = usePromoDismissed(id);
  const preview = usePreviewPromo();
  if (preview)
    return { promo: preview, channelDisplayName: displayName, onDismiss: () => previewPromoBanner(null) };
  if (!isEnabled || !promo || isDismissed) return null;
  return {
    promo,
    channelDisplayName: displayName,
    onDismiss: () => useBannerSessionStore.getState().dismissPromo(id),
  };
}
