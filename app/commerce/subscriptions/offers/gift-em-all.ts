import { useQuery } from '@apollo/client/react';
import { useCallback, useMemo } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
import { clock, noop, useDeadline, useKeyedState, usePlatformOrNull } from '#app/platform';
import { type BillingPlatform, tagBindingsOf } from '../../core';
import { priceFields } from './prices';
import type { SupportOffer } from './query';
import type { PricedOffer } from './types';

export const GIFT_TO_LIVE_FOLLOWERS_TAG_KEY = 'gift_to_live_followers';
export const GIFT_EM_ALL_FLAG = 'ios_pemmaro_gift_em_all';
export const GIFT_EM_ALL_SPLIT_FLAG = 'ios_com_gift_em_all';
export const GIFT_EM_ALL_EXPIRY_MS = 240_000;

const MINIMUM_FOLLOWERS = 5;

export const GET_GIFT_TO_LIVE_FOLLOWERS_QUERY = graphql(`
  query GetGiftToLiveFollowers($channelLogin: String!, $countryCode: String, $platform: OfferPlatform!) {
    user(login: $channelLogin) {
      id
      channel { id isGiftToLiveFollowersEnabled }
      subscriptionProducts {
        id
        giftToLiveFollowersSKU(platform: $platform, countryCode: $countryCode) {
          quantity
          communityGiftOffer {
            id
            promotion { id promoDisplay { discountPercent } }
            eligibility { isEligible }
            quantity { max }
            tagBindings { key value }
          }
          checkoutPriceSummary { currency exponent isTaxInclusive price tax total discount { price tax total } }
        }
      }
    }
  }
`);

type GiftEmAllData = DocumentType<typeof GET_GIFT_TO_LIVE_FOLLOWERS_QUERY>;

/** One tier-1 subscription for every follower who is watching, at one price. */
export interface GiftEmAllOffer extends PricedOffer {
  liveFollowerCount: number;
  /** How many gifts are charged. */
  chargeQuantity: number;
  exponent: number;
}

/** Whether a community gift offer is the one for live followers, which never prices an ordinary bundle. */
export const isForLiveFollowers = ({ tagBindings }: SupportOffer): boolean =>
  tagBindings?.some(({ key, value }) => key === GIFT_TO_LIVE_FOLLOWERS_TAG_KEY && value === 'true') ?? false;

export const isChannelGiftToLiveFollowersEnabled = (data: GiftEmAllData | undefined): boolean =>
  data?.user?.channel?.isGiftToLiveFollowersEnabled === true;

export function transformGiftEmAll(data: GiftEmAllData | undefined): GiftEmAllOffer | null {
  if (!isChannelGiftToLiveFollowersEnabled(data)) return null;
  const unit = data?.user?.subscriptionProducts
    ?.map((product) => product?.giftToLiveFollowersSKU)
    .find(Boolean);
  if (!unit?.communityGiftOffer || !unit.checkoutPriceSummary) return null;
  const { quantity, communityGiftOffer: offer, checkoutPriceSummary: summary } = unit;
  if (quantity < MINIMUM_FOLLOWERS || quantity > (offer.quantity?.max ?? quantity)) return null;
  return {
    ...priceFields(
      { ...summary, ...summary.discount, regularTotal: summary.total },
      offer.promotion?.promoDisplay?.discountPercent,
    ),
    offerID: offer.id,
    promotionID: offer.promotion?.id,
    isEligible: offer.eligibility?.isEligible === true,
    liveFollowerCount: quantity,
    chargeQuantity: quantity,
    exponent: summary.exponent,
    tagBindings: tagBindingsOf(offer) ?? [],
  };
}

export interface GiftEmAllOptions {
  channelLogin: string | undefined;
  countryCode?: string | null;
  platform: BillingPlatform;
  skip?: boolean;
}

/** Loads the gift to live followers, which exists only on iOS and behind two flags. */
export function useGiftEmAllData({
  channelLogin = '',
  countryCode,
  platform,
  skip = false,
}: GiftEmAllOptions) {
  const flags = usePlatformOrNull()?.flags;
  const isOn = useMemo(
    () =>
      platform === 'IOS' &&
      [GIFT_EM_ALL_FLAG, GIFT_EM_ALL_SPLIT_FLAG].every((flag) => flags?.getString(flag, '') === 'treatment'),
    [platform, flags],
  );
  const isSkipped = skip || !isOn || !channelLogin;
  const { data, error, loading, refetch } = useQuery(GET_GIFT_TO_LIVE_FOLLOWERS_QUERY, {
    variables: { channelLogin, countryCode, platform },
    fetchPolicy: 'network-only',
    skip: isSkipped,
  });
  return {
    // A failed refetch keeps the old data, which would put an expired offer back on sale.
    offer: useMemo(() => (isOn && !error ? transformGiftEmAll(data) : null), [isOn, error, data]),
    loading,
    refetch: useCallback(() => {
      if (!isSkipped) refetch().catch(noop);
    }, [isSkipped, refetch]),
  };
}

/** Times an offer out, since followers come and go. A new `key` starts afresh. */
export function useGiftEmAllExpiry(key: string, durationMs = GIFT_EM_ALL_EXPIRY_MS): { expired: boolean } {
  const run = useMemo(() => ({ key, endsAt: clock().now() + durationMs }), [key, durationMs]);
  const [expired, setExpired] = useKeyedState(run, durationMs <= 0);
  useDeadline(run.endsAt, () => setExpired(true));
  return { expired };
}
