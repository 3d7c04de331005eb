import { type RefObject, useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { useLatestRef, useTrack } from '#app/platform';
import { armExternalCheckoutReturn, disarmExternalCheckoutReturn } from '#app/session';
import {
  type CommerceFields,
  type MobileCommerceChatMode,
  MobileCommerceProductType,
  MobileCommerceSource,
  MobileCommerceSubEvent,
  trackMobileCommerceSession,
} from '#app/telemetry';
import { isNativeAndroid } from '../../core';
import { priceProducts, type ZibsPricing } from '../offers';
import { balanceOf, productsOf, type ZibsOffersAnswer } from '../query';
import { pricedProductFields } from '../suggestion-events';
import { useCommerceSession } from '../use-session';

export type SessionFields = Pick<CommerceFields, 'channelId' | 'chatMode' | 'source'>;
type Answer = ZibsOffersAnswer | undefined;
type OnceFlag = RefObject<boolean>;

/** Returns a function that sends an event of the session as this render knows it. */
export function useSessionEvents(commerceSessionId: string, session: SessionFields = {}) {
  const track = useTrack();
  return (subEvent: MobileCommerceSubEvent, fields?: CommerceFields): void => {
    trackMobileCommerceSession(track, {
      ...session,
      source: session.source ?? MobileCommerceSource.ZibsPicker,
      commerceSessionId,
      productType: MobileCommerceProductType.Zibs,
      ...fields,
      subEvent,
    });
  };
}

function useOnceWhen(isDue: boolean, flag: OnceFlag, send: () => void): void {
  useEffect(() => {
    if (!isDue || flag.current) return;
    flag.current = true;
    send();
  });
}

/** Every opening of the card is a new session. */
export function useBuyZibsCardCommerceSession(open: boolean, chatMode: MobileCommerceChatMode | undefined) {
  const hasTrackedStartRef = useRef(false);
  const hasTrackedProductsRef = useRef(false);
  const hasTrackedProductErrorRef = useRef(false);
  useEffect(() => {
    if (open) return;
    for (const flag of [hasTrackedStartRef, hasTrackedProductsRef, hasTrackedProductErrorRef])
      flag.current = false;
  }, [open]);
  return {
    ...useCommerceSession(open, chatMode),
    hasTrackedStartRef,
    hasTrackedProductsRef,
    hasTrackedProductErrorRef,
  };
}

export function useBuyZibsCardTrackStartEvent(
  open: boolean,
  data: Answer,
  sessionId: string,
  flag: OnceFlag,
  session?: SessionFields,
): void {
  const send = useSessionEvents(sessionId, session);
  const zibsBalance = balanceOf(data) ?? undefined;
  useOnceWhen(open && zibsBalance !== undefined, flag, () =>
    send(MobileCommerceSubEvent.Start, { zibsBalance, buttonCta: 'Get Zibs' }),
  );
}

export function useBuyZibsCardTrackProductLoadedEvents(
  open: boolean,
  data: Answer,
  sessionId: string,
  flag: OnceFlag,
  pricing: ZibsPricing,
  session?: SessionFields,
): void {
  const intl = useIntl();
  const send = useSessionEvents(sessionId, session);
  const zibsBalance = balanceOf(data) ?? undefined;
  const products = productsOf(data);
  const isPriced = products.length > 0 && (!isNativeAndroid() || pricing.size > 0);
  useOnceWhen(open && sessionId !== '' && zibsBalance !== undefined && isPriced, flag, () => {
    for (const offer of priceProducts(products, pricing)) {
      send(MobileCommerceSubEvent.ProductLoaded, { zibsBalance, ...pricedProductFields(intl, offer) });
    }
  });
}

export function useBuyZibsCardTrackProductErrorEvent(
  open: boolean,
  data: Answer,
  sessionId: string,
  flag: OnceFlag,
  session?: SessionFields,
): void {
  const send = useSessionEvents(sessionId, session);
  const zibsBalance = balanceOf(data) ?? undefined;
  useOnceWhen(open && zibsBalance !== undefined && productsOf(data).length === 0, flag, () =>
    send(MobileCommerceSubEvent.ProductError, { zibsBalance, failureReason: 'no products available' }),
  );
}

export function useBuyZibsCardTrackRecommendedFlagLoaded(
  open: boolean,
  suggestedAmount: number | undefined,
  data: Answer,
  sessionId: string,
  session?: SessionFields,
): void {
  const send = useSessionEvents(sessionId, session);
  const zibsBalance = balanceOf(data) ?? undefined;
  const isActive = open && sessionId !== '' && zibsBalance !== undefined;
  const productId = isActive
    ? productsOf(data).find(({ amount }) => amount === suggestedAmount)?.id
    : undefined;
  const reportedId = useRef<string>(undefined);
  useEffect(() => {
    if (productId && productId !== reportedId.current) {
      send(MobileCommerceSubEvent.RecommendedFlagLoaded, {
        zibsBalance,
        productId,
        quantity: suggestedAmount,
      });
    }
    reportedId.current = productId;
  });
}

/** Sends the session's close event when it ends, unless `markCloseTracked` says that a purchase has sent it. */
export function useBuyZibsCardTrackCloseEvent(
  open: boolean,
  zibsBalance: number | null,
  sessionId: string,
  session?: SessionFields,
) {
  const send = useSessionEvents(sessionId, session);
  const isActive = open && sessionId !== '' && zibsBalance !== null;
  // Written only while active, because the render that closes the card has lost the session's id.
  const sendClose = useRef<() => void>(undefined);
  useEffect(() => {
    if (isActive) sendClose.current = () => send(MobileCommerceSubEvent.Close, { zibsBalance });
  });
  const isTracked = useRef(false);
  useEffect(() => {
    if (!isActive) return;
    isTracked.current = false;
    return () => {
      if (!isTracked.current) sendClose.current?.();
    };
  }, [isActive]);
  return {
    markCloseTracked() {
      isTracked.current = true;
    },
  };
}

/** The events of a visit to the website's store. `reread` reads again what the viewer may have bought there. */
export function useBuyZibsCardLinkoutTracking(
  sessionId: string,
  session?: SessionFields,
  reread?: () => void,
) {
  const send = useSessionEvents(sessionId, session);
  const latestReread = useLatestRef(reread);
  return {
    trackLinkoutClick() {
      send(MobileCommerceSubEvent.LinkoutUrlClick);
      armExternalCheckoutReturn(
        () => send(MobileCommerceSubEvent.ReturnFromExternalCheckout),
        () => latestReread.current?.(),
      );
    },
    trackLinkoutFailure() {
      send(MobileCommerceSubEvent.LinkoutUrlFailure, { failureReason: 'Failed to open URL' });
      disarmExternalCheckoutReturn();
    },
  };
}
