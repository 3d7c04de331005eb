import { useEffect } from 'react';
import { create } from 'zustand';
import { trackPromotionImpression } from '#app/commerce/subscriptions';
import { clock, createViewerStore, onViewerLeave, type TimerHandle, usePlatformOrNull } from '#app/platform';
import { commercePromotionOffer } from '#app/pubsub';
import type { Channel } from '#app/theatre-session';
import { buildPreviewPromo, type PromoBannerKind, promoKey, type TheatrePromo } from './promo';

interface Dismissals {
  dismissedIds: ReadonlySet<string>;
  dismissPromo(id: string): void;
}

/** The promotions that the viewer has dismissed during this app run. */
export const useBannerSessionStore = createViewerStore<Dismissals>((set) => ({
  dismissedIds: new Set(),
  dismissPromo: (id) =>
    set((state) =>
      state.dismissedIds.has(id) ? state : { dismissedIds: new Set(state.dismissedIds).add(id) },
    ),
}));

export const usePromoDismissed = (id: string): boolean =>
  useBannerSessionStore(({ dismissedIds }) => dismissedIds.has(id));

/** The developer tools' sample promotion. In memory only, so that it can't outlast the run. */
export const usePreviewPromo = create<TheatrePromo | null>(() => null);

/** Shows a sample banner of a kind in place of the channel's own; null ends the preview. */
export const previewPromoBanner = (kind: PromoBannerKind | null): void =>
  usePreviewPromo.setState(kind && buildPreviewPromo(kind, clock().now()), true);

const newSession = (channelLogin: string) => ({
  channelLogin,
  impressed: false,
  elementImpressed: false,
  /** The promotions that the visit's banner has announced. */
  announcedIds: new Set<string>(),
});

/** One viewer's visit to a channel. */
let session = newSession('');
onViewerLeave(() => {
  session = newSession(session.channelLogin);
});

/** Starts another visit. The banner won't repeat what it has announced; the support buttons still offer that. */
function changeSession(channelLogin: string): void {
  const { announcedIds } = session;
  session = newSession(channelLogin);
  for (const id of announcedIds) useBannerSessionStore.getState().dismissPromo(id);
}
let clearTimer: TimerHandle | null = null;

function cancelClear(): void {
  if (clearTimer !== null) clock().clearTimeout(clearTimer);
  clearTimer = null;
}

export function resetBannerSession(): void {
  cancelClear();
  session = newSession('');
  useBannerSessionStore.reset();
}

/**
 * Ends the visit when the theatre changes its channel or unmounts. The banner can't: it also unmounts for a small player
 * and on the Corvale stage.
 */
export function usePromoBannerSession(login: string): void {
  useEffect(() => {
    cancelClear();
    if (session.channelLogin !== login) changeSession(login);
    // Deferred, so that an immediate remount continues the session.
    return () => {
      clearTimer = clock().setTimeout(() => changeSession(''), 0);
    };
  }, [login]);
}

/** Reports the banner once per visit to a channel. Pass null while the banner is hidden. */
export function usePromoBannerImpressions(
  promo: TheatrePromo | null,
  { id: channelId = '', login }: Pick<Channel, 'id' | 'login'>,
): void {
  const analytics = usePlatformOrNull()?.analytics;
  useEffect(() => {
    if (session.channelLogin !== login) changeSession(login);
    if (!promo || promo.isPreview) return;
    session.announcedIds.add(promoKey(promo));
    if (!analytics) return;
    if (!session.impressed) {
      session.impressed = true;
      analytics.track('commerce_promotion_banner_impression', {
        channel_id: channelId,
        commerce_promotion_event: promo.eligibilityFilter,
        commerce_promotion_offer: commercePromotionOffer(promo.eligibilityFilter),
        commerce_promotion_placement: 'channel_page',
      });
      analytics.trackAvailability({
        name: 'PromoBannerShown',
        is_available: true,
        category: 'monetization',
        feature: 'promo_banner',
      });
    }
    if (!session.elementImpressed && promo.promotionId && promo.offerId) {
      session.elementImpressed = true;
      trackPromotionImpression(analytics.track, 'channel_page_banner', { ...promo, channelId });
    }
  }, [promo, analytics, channelId, login]);
}
