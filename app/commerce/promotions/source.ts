import { useApolloClient, useQuery } from '@apollo/client/react';
import { useEffect, useMemo, useReducer } from 'react';
import { useStore } from 'zustand';
import { queryAnew } from '#app/graphql';
import {
  clock,
  getGeoCountry,
  type ReadResult,
  runAtSharedMoment,
  useDeadline,
  useFlagConfigurationReady,
  useLastKnown,
  usePlatformOrNull,
} from '#app/platform';
import { usePushedFact, userPromotionActivation } from '#app/pubsub';
import { useDeferUntilInteractive } from '#app/telemetry';
import { deviceBillingPlatform, percentOff } from '../core';
import {
  communityOffersOf,
  GET_SUBSCRIPTION_PRICING_QUERY,
  type GiftBundle,
  pricingVariables,
  productsOf,
  type SupportOffer,
  transformGiftBundles,
  useStoreOffers,
} from '../subscriptions';
import { promoFromActivation } from './activations';
import { type GiftCampaign, resolveGiftMatchEnd, resolveGiftPromotion } from './campaigns';
import {
  deriveGiftPromos,
  derivePromoFromOffers,
  PROMTIDE_PROMO_FILTERS,
  type SubscribePromo,
  TARGETED_PROMO_FILTERS,
  TARGETED_PROMO_OFFER_QUERY,
} from './offers';
import {
  audienceKey,
  type ChannelPromotions,
  channelPromotions,
  dropEntry,
  liveActivations,
  type PromotionAudience,
  setEntry,
} from './store';

export interface PromotionSourceOptions extends PromotionAudience {
  channelLogin: string;
  hasSubscriptionProducts: boolean;
  /** False for the creator and for a subscriber: they are offered gift discounts only. */
  canSubscribe: boolean;
  /** Holds back the requests, so that they don't compete with a starting video. Pushes still arrive. */
  isDeferred?: boolean;
}

const NO_OFFERS: readonly SupportOffer[] = [];
/** A sitewide promotion ends for all viewers at once. The support panel knows the regular prices without a request. */
const REREAD_SPREAD_MS = 30_000;

function useTier1PromoOffers(channelId: string | undefined, enabled: boolean) {
  const query = useQuery(TARGETED_PROMO_OFFER_QUERY, {
    variables: { channelID: channelId ?? '', platform: deviceBillingPlatform() },
    fetchPolicy: 'cache-and-network',
    skip: !enabled,
  });
  const { data, loading } = query;
  const tier1 = data?.user?.subscriptionProducts?.find((product) => product?.tier === '1000');
  return {
    offers: (enabled && tier1?.offers) || NO_OFFERS,
    isPending: loading && !data,
    query,
  };
}

/** A channel's offers. The query is that of the theatre's pricing prefetch, so both share one request. */
export function useListedOffers(
  channelLogin: string | undefined,
  enabled: boolean,
  fetchPolicy: 'cache-first' | 'cache-only',
) {
  const skip = !channelLogin || !enabled;
  const { data, loading } = useQuery(GET_SUBSCRIPTION_PRICING_QUERY, {
    variables: pricingVariables(channelLogin ?? ''),
    fetchPolicy,
    skip,
  });
  return { data: skip ? undefined : data, isPending: loading && !data };
}

/** A campaign's discount, no higher than the one that the store gives on any number of gifts. */
function limitToStore(campaign: GiftCampaign | null, bundles: readonly GiftBundle[]): GiftCampaign | null {
  const discounts = bundles.map(({ currentPrice, originalPrice = currentPrice }) =>
    percentOff(originalPrice, currentPrice),
  );
  const discountPercent = Math.min(campaign?.discountPercent ?? 0, Math.max(0, ...discounts));
  return campaign && discountPercent > 0 ? { ...campaign, discountPercent } : null;
}

function firstEndOf(promotions: ChannelPromotions, activation: SubscribePromo | undefined): number | null {
  const { promtide, targeted, gifts, giftCampaign, giftMatchEnd } = promotions;
  const ends = [
    ...[promtide, activation, targeted].map((promo) => promo?.promoEndDate),
    ...[...gifts, giftCampaign].map((promo) => promo?.endDate),
    giftMatchEnd,
  ].flatMap((date) => date?.getTime() ?? []);
  return ends.length > 0 ? Math.min(...ends) : null;
}

/**
 * Finds a channel's promotions for `useChannelPromotions`, with one query, one push subscription and one expiry
 * timer. Mount it once per screen.
 */
export function usePromotionSource(options: PromotionSourceOptions): void {
  const { channelId, channelLogin, currentUserID, hasSubscriptionProducts, canSubscribe } = options;
  const key = audienceKey(options);
  const client = useApolloClient();
  const platformFlags = usePlatformOrNull()?.flags;
  const flags = useFlagConfigurationReady() && hasSubscriptionProducts ? platformFlags : undefined;
  const cannotResolve = !channelId || !hasSubscriptionProducts || !currentUserID;
  const canLoad = useDeferUntilInteractive() && !options.isDeferred && !cannotResolve;
  const { offers, isPending, query } = useTier1PromoOffers(channelId, canLoad);
  const listed = useListedOffers(channelLogin, canLoad, 'cache-first');
  const store = useStoreOffers({ listed: listed.data, isPaused: !canLoad });
  const { data: sold } = store;
  const giftPrices = store.gifts.prices;
  const isSelling = store.isAvailable && !store.isLoading;
  const isSettled = cannotResolve || (canLoad && !isPending && !listed.isPending && !store.isLoading);
  const activation = useStore(liveActivations, (entries) => entries.get(key));
  const [expiries, countExpiry] = useReducer((count: number) => count + 1, 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each expiry reads the clock again
  const current = useMemo<ChannelPromotions>(() => {
    const now = clock().now();
    const products = productsOf(sold);
    const subscriptions = products
      .flatMap((product) => (canSubscribe && product.offers) || [])
      .filter((offer) => offer !== null);
    const tier1 = subscriptions.filter(({ id }) => offers.some((offer) => offer?.id === id));
    const bundles = isSelling ? transformGiftBundles(sold, deviceBillingPlatform(), giftPrices) : [];
    // A push comes from the service, which can't know what the store grants.
    const isPushGranted =
      activation !== undefined &&
      activation.promoEndDate.getTime() > now &&
      subscriptions.some(({ promotion }) => promotion?.id === activation.promoID);
    return {
      promtide: derivePromoFromOffers(tier1, PROMTIDE_PROMO_FILTERS),
      pushed: isPushGranted ? activation : null,
      targeted: derivePromoFromOffers(tier1, TARGETED_PROMO_FILTERS),
      gifts: deriveGiftPromos(products.flatMap((product) => communityOffersOf(product))),
      giftCampaign: limitToStore(resolveGiftPromotion(flags, now), bundles),
      giftMatchEnd: resolveGiftMatchEnd(flags, now),
      isSettled,
    };
  }, [offers, sold, giftPrices, isSelling, activation, flags, canSubscribe, isSettled, expiries]);
  // Without it, the button's label would be the plain one while the store prices the next discount.
  const promotions = useLastKnown(key, store.isLoading ? null : current) ?? current;

  useEffect(() => {
    setEntry(channelPromotions, key, promotions);
    return () => dropEntry(channelPromotions, key, promotions);
  }, [key, promotions]);

  /** The support panel opens from the cache, so its offers must follow a promotion's start and end. */
  function refetchPrices(): Promise<ReadResult> {
    const variables = pricingVariables(channelLogin);
    return Promise.all([
      canLoad && query.refetch(),
      queryAnew(client, { query: GET_SUBSCRIPTION_PRICING_QUERY, variables }),
    ]);
  }

  const reloadPrices = usePushedFact(userPromotionActivation(currentUserID), {
    fold(message, reread) {
      const promo = promoFromActivation(message, { channelId, country: getGeoCountry(), now: clock().now() });
      if (!promo) return;
      setEntry(liveActivations, key, promo);
      reread();
    },
    query: { ...query, refetch: refetchPrices },
    newStreamOf: null,
  });

  useDeadline(firstEndOf(promotions, activation), () => {
    if (activation && activation.promoEndDate.getTime() <= clock().now())
      dropEntry(liveActivations, key, activation);
    countExpiry();
  });
  useEffect(() => {
    if (expiries > 0) return runAtSharedMoment(0, REREAD_SPREAD_MS, reloadPrices);
  }, [expiries, reloadPrices]);
}
