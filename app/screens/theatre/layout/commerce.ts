import { useMemo } from 'react';
import {
  getQuickCheeringReopenAfterStore,
  openQuickCheering,
  reopenQuickCheeringAfterStore,
} from '#app/commerce/quick-cheering';
import { type PlatformFlags, useLatestRef, useTrack } from '#app/platform';
import {
  generateCommerceSessionId,
  MobileCommerceChatMode,
  MobileCommerceProductType,
  MobileCommerceSource,
  trackMobileCommerceStart,
} from '#app/telemetry';
import type { SupportContext, SupportMode, TheatreLayoutMode } from '#app/theatre-session';

const QUICK_CHEERING_FLAG = 'Pemmaro-Quick-Cheering';

export const readQuickCheeringTreatment = (flags: Pick<PlatformFlags, 'getString'>): boolean =>
  flags.getString(QUICK_CHEERING_FLAG, '') === 'treatment';

/**
 * Opens quick cheering for viewers in the treatment. Returns false when they cheer in the chat column
 * instead.
 */
export function openQuickCheeringIfTreatment(flags: Pick<PlatformFlags, 'getString'>): boolean {
  const isTreatment = readQuickCheeringTreatment(flags);
  if (!isTreatment) return false;
  // The sheet may have made way for the rules of chat, with a message that wasn't sent.
  if (getQuickCheeringReopenAfterStore()) reopenQuickCheeringAfterStore();
  else openQuickCheering();
  return true;
}

const overlayChatMode = (isExpanded: boolean) =>
  isExpanded ? MobileCommerceChatMode.OneChatExpanded : MobileCommerceChatMode.OneChatCompact;

/** The chat mode reported with a purchase. */
export function resolveCommerceChatMode(
  layoutMode: TheatreLayoutMode,
  isOneChatExpanded: boolean,
): MobileCommerceChatMode {
  if (layoutMode === 'landscape-one-chat') return overlayChatMode(isOneChatExpanded);
  return layoutMode === 'landscape-no-chat'
    ? MobileCommerceChatMode.NoChat
    : MobileCommerceChatMode.ColumnChat;
}

const PRODUCTS = {
  subscribe: MobileCommerceProductType.Subscription,
  gift: MobileCommerceProductType.CommunityGift,
} as const;

/** Openers of the support panel for the overlay chat. Each press starts its own purchase session. */
export function useOverlayCommerceOpeners(
  opener: (kind: SupportMode, context: SupportContext) => void,
  isOneChatExpanded: boolean,
  channelId: string | undefined,
  isSubscribed: boolean,
) {
  const track = useTrack();
  const latest = useLatestRef({ opener, isOneChatExpanded, channelId, isSubscribed, track });
  return useMemo(() => {
    function open(kind: SupportMode): void {
      const { opener, isOneChatExpanded, channelId, isSubscribed, track } = latest.current;
      const context = {
        commerceSessionId: generateCommerceSessionId(),
        source: MobileCommerceSource.Theatre,
        chatMode: overlayChatMode(isOneChatExpanded),
      };
      const productType = PRODUCTS[kind];
      trackMobileCommerceStart(track, { ...context, productType, channelId, isSubscribed });
      opener(kind, context);
    }
    return { openOverlaySubscribe: () => open('subscribe'), openOverlayGift: () => open('gift') };
  }, [latest]);
}
