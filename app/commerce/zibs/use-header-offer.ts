import { useState } from 'react';
import { useIntl } from 'react-intl';
import { useTrack } from '#app/platform';
import { type MobileCommerceChatMode, MobileCommerceSource } from '#app/telemetry';
import { useChannel } from '#app/theatre-session';
import { useDeviceCanBuyZibs } from './device';
import type { ZibsProblem } from './dialogs';
import { coveringOffer, formatOfferPrice, type SuggestedOffer } from './offers';
import { balanceOf } from './query';
import {
  trackChatAutoSuggestedPurchaseAttemptStart,
  trackChatAutoSuggestedPurchaseBlocked,
  trackChatAutoSuggestedSessionClose,
} from './suggestion-events';
import { useZibsOffers } from './use-offers';
import { useZibsPurchase } from './use-purchase';
import { useCommerceSession } from './use-session';

/** The commerce session of the offers that chat suggests: one session until no offer is suggested any more. */
export const useChatAutoSuggestedCommerceSession = (
  offer: SuggestedOffer | null,
  chatMode: MobileCommerceChatMode,
) => useCommerceSession(offer !== null, chatMode);

const source = MobileCommerceSource.ChatAutoSuggested;

/** The smallest priced bundle that covers a typed cheer's shortfall, and its purchase. Null: nothing is missing. */
export function useZibsHeaderOffer(shortfall: number | null, chatMode: MobileCommerceChatMode) {
  const intl = useIntl();
  const channelId = useChannel().id;
  const track = useTrack();
  const canBuy = useDeviceCanBuyZibs();
  const { data, offers, status } = useZibsOffers({ source, channelId, chatMode });
  const offer = shortfall === null ? null : coveringOffer(offers, shortfall);
  const { commerceSessionId, sessionChatMode } = useChatAutoSuggestedCommerceSession(offer, chatMode);
  const [problem, setProblem] = useState<ZibsProblem | null>(null);

  const zibsBalance = balanceOf(data);
  const session = { channelId, chatMode: sessionChatMode };
  const suggestion = offer && ([track, intl, offer, zibsBalance, commerceSessionId] as const);
  const trackStart = () => suggestion && trackChatAutoSuggestedPurchaseAttemptStart(...suggestion, session);
  // One attempt's callbacks all come from the render in which it began.
  let isBought = false;
  const { isPurchasing, purchase } = useZibsPurchase({
    zibsAmount: offer?.zibsAmount ?? 0,
    zibsBalance,
    channelID: channelId,
    offerDetails: offer,
    commerceSessionId,
    source,
    chatMode: sessionChatMode,
    displayPrice: offer ? formatOfferPrice(intl, offer) : undefined,
    onPurchaseStart: trackStart,
    onPurchaseSuccess() {
      isBought = true;
    },
    onPurchaseError: setProblem,
    onPurchaseEnd: () => suggestion && trackChatAutoSuggestedSessionClose(...suggestion, isBought, session),
  });

  function buy(): void {
    if (canBuy) return void purchase();
    trackStart();
    if (suggestion) trackChatAutoSuggestedPurchaseBlocked(...suggestion, session);
    setProblem('cannot-buy');
  }
  return {
    offer,
    isLoading: status === 'loading',
    canBuy,
    isPurchasing,
    buy,
    problem,
    dismissProblem: () => setProblem(null),
  };
}
