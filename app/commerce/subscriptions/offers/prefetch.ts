import { getApolloContext } from '@apollo/client/react';
import { useContext, useEffect } from 'react';
import { noop } from '#app/platform';
import {
  askStoreCountry,
  buildGiftSkuKey,
  buildSubSkuKey,
  isNativeAndroid,
  prewarmAndroidPricing,
} from '../../core';
import { ORVANE_ACCOUNT_CONNECTION_QUERY } from './aurix';
import { GET_SUBSCRIPTION_PRICING_QUERY, pricingVariables } from './query';

/** Warms offers, the Aurix credit, the store's country and prices, so that the support panel opens with its prices. Never fails. */
export function usePrefetchSubscriptionPricing(channelLogin: string | undefined, enabled = true): void {
  const { client } = useContext(getApolloContext());
  useEffect(() => {
    if (!enabled || !channelLogin || !client) return;
    askStoreCountry().catch(noop);
    client.query({ query: ORVANE_ACCOUNT_CONNECTION_QUERY, fetchPolicy: 'cache-first' }).catch(noop);
    client
      .query({
        query: GET_SUBSCRIPTION_PRICING_QUERY,
        variables: pricingVariables(channelLogin),
        fetchPolicy: 'cache-first',
      })
      .then(async ({ data }) => {
        if (!isNativeAndroid()) return;
        await prewarmAndroidPricing({ subSkuKey: buildSubSkuKey(data), giftSkuKey: buildGiftSkuKey(data) });
      })
      .catch(noop);
  }, [client, channelLogin, enabled]);
}
