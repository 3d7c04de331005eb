/*
 * Chooses the bundle to offer for a shortfall, runs its purchase and reports the session to
 * telemetry. The shortfall gives a wanted size, the store's offers give the bundle for it, and the
 * amount, the price and the purchase follow from that offer.
 */
import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { closeInsufficientZibs, getForYouZibsBundle } from '#app/commerce/quick-cheering';
import {
  balanceOf,
  coveringOffer,
  formatOfferPrice,
  trackInsufficientZibsPurchaseAttemptStart,
  trackInsufficientZibsSessionClose,
  useDeviceCanBuyZibs,
  useZibsOffers,
  useZibsPurchase,
  type ZibsProblem,
} from '#app/commerce/zibs';
import { useLatestRef, useTrack } from '#app/platform';
import { generateCommerceSessionId, type MobileCommerceChatMode, MobileCommerceSource } from '#app/telemetry';

const source = MobileCommerceSource.QuickCheering;

/** The bundle to offer for a shortfall, and its purchase. One commerce session lasts as long as the caller. */
export function useInsufficientZibsBundle(
  zibsShort: number,
  channelId: string,
  chatMode: MobileCommerceChatMode,
) {
  const intl = useIntl();
  const track = useTrack();
  const canBuy = useDeviceCanBuyZibs();
  // The generator is passed as an initialiser, so it runs once and the id stays the same through
  // renders.
  const [commerceSessionId] = useState(generateCommerceSessionId);
  const [problem, setProblem] = useState<ZibsProblem | null>(null);
  const session = { channelId, chatMode };
  const { data, offers, status, retry } = useZibsOffers({ ...session, source, commerceSessionId });

  const size = getForYouZibsBundle(zibsShort);
  // The next larger bundle stands in for one that the store doesn't sell.
  const offer = coveringOffer(offers, size);
  const zibsAmount = offer?.zibsAmount ?? size;
  const zibsBalance = balanceOf(data);
  const displayPrice = offer ? formatOfferPrice(intl, offer) : undefined;
  // Undefined until there is an offer, which keeps both trackers silent until then. The tuple
  // holds their shared leading arguments, so its order matters.
  const suggestion = offer && ([track, intl, offer, zibsBalance, commerceSessionId] as const);

  // A successful purchase reports the close as bought and then closes the card, which unmounts
  // this hook. The flag stops the cleanup from reporting the same session again as not bought.
  const isClosed = useRef(false);
  function trackClose(isBought: boolean): void {
    if (!suggestion || isClosed.current) return;
    isClosed.current = true;
    trackInsufficientZibsSessionClose(...suggestion, isBought, session);
  }
  const latestTrackClose = useLatestRef(trackClose);
  // Goes through the ref to reach the closure of the latest render. The first render's trackClose
  // may have had no offer yet, and would then report nothing.
  useEffect(() => () => latestTrackClose.current(false), [latestTrackClose]);

  const { isPurchasing, purchase } = useZibsPurchase({
    zibsAmount,
    zibsBalance,
    channelID: channelId,
    offerDetails: offer,
    commerceSessionId,
    source,
    chatMode,
    displayPrice,
    onPurchaseStart: () => suggestion && trackInsufficientZibsPurchaseAttemptStart(...suggestion, session),
    onPurchaseSuccess() {
      trackClose(true);
      closeInsufficientZibs();
    },
    onPurchaseError: setProblem,
  });
  return {
    zibsAmount,
    displayPrice,
    status,
    retry,
    isPurchasing,
    // Where the device can't buy, the problem dialog opens and no purchase is started.
    buy: () => (canBuy ? void purchase() : setProblem('cannot-buy')),
    problem,
    dismissProblem: () => setProblem(null),
  };
}
