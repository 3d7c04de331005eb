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
  usePlatformOrNull,
} from '#app/platform';
import { usePushedFact, userPromotionActivation } from '#app/pubsub';
import { useDeferUntilInteractive } from '#app/telemetry';
import { deviceBillingPlatform } from '../core';
import {
  communityOffersOf,
  GET_SUBSCRIPTION_PRICING_QUERY,
  pricingVariables,
  productsOf,
  type SupportOffer,
} from '../subscriptions';
import { promoFromActivation } from './activations';
import { resolveGiftMatchEnd, resolveGiftPromotion } from './campaigns';
import {
  deriveGiftPromos,
  derivePromoFromOffers,
  PROMTIDE_PROMO_FILTERS,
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

/** The community gift offers. The query is that of the theatre's pricing prefetch, so both share one request. */
export function useGiftOffers(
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
  const offers = useMemo(
    () => (skip ? NO_OFFERS : productsOf(data).flatMap((product) => communityOffersOf(product))),
    [data, skip],
  );
  return { offers, isPending: loading && !data };
}

function firstEndOf(promotions: ChannelPromotions): number | null {
  const { promtide, pushed, targeted, gifts, giftCampaign, giftMatchEnd } = promotions;
  const ends = [
    ...[promtide, pushed, targeted].map((promo) => promo?.promoEndDate),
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
  const { offers: giftOffers, isPending: areGiftsPending } = useGiftOffers(
    channelLogin,
    canLoad,
    'cache-first',
  );
  const isSettled = cannotResolve || (canLoad && !isPending && !areGiftsPending);
  const activation = useStore(liveActivations, (entries) => entries.get(key));
  const [expiries, countExpiry] = useReducer((count: number) => count + 1, 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each expiry reads the clock again
  const promotions = useMemo<ChannelPromotions>(() => {
    const now = clock().now();
    const isRunning = ({ promotion }: SupportOffer) => Date.parse(promotion?.endAt ?? '') > now;
    const subscriptions = canSubscribe ? offers.filter((offer) => offer !== null).filter(isRunning) : [];
    return {
      promtide: derivePromoFromOffers(subscriptions, PROMTIDE_PROMO_FILTERS),
      pushed: canSubscribe && activation && activation.promoEndDate.getTime() > now ? activation : null,
      targeted: derivePromoFromOffers(subscriptions, TARGETED_PROMO_FILTERS),
      gifts: deriveGiftPromos(giftOffers.filter(isRunning)),
      giftCampaign: resolveGiftPromotion(flags, now),
      giftMatchEnd: resolveGiftMatchEnd(flags, now),
      isSettled,
    };
  }, [offers, giftOffers, activation, flags, canSubscribe, isSettled, expiries]);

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

  useDeadline(firstEndOf(promotions), () => {
    if (activation && activation.promoEndDate.getTime() <= clock().now())
      dropEntry(liveActivations, key, activation);
    countExpiry();
  });
  useEffect(() => {
    if (expiries > 0) return runAtSharedMoment(0, REREAD_SPREAD_MS, reloadPrices);
  }, [expiries, reloadPrices]);
}
