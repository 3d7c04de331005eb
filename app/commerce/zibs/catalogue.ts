import { useApolloClient, useQuery } from '@apollo/client/react';
import { useCallback } from 'react';
import { noop, usePublishGeoCountry } from '#app/platform';
import { type ZibsLoadState, zibsLoadState } from '../cheermotes';
import { deviceBillingPlatform } from '../core';
import {
  MWEB_ZIBS_BUY_CARD_OFFERS_QUERY,
  productsOf,
  ZIBS_STORE_COUNTRY_QUERY,
  type ZibsOffersAnswer,
} from './query';

export interface ZibsCatalogue {
  data: ZibsOffersAnswer | undefined;
  state: ZibsLoadState;
  rawCountryCode: string | undefined;
  retry(): void;
}

/** The bundles for sale on this platform in the viewer's country. A cached list shows at once and is refreshed. */
export function useZibsCatalogue(): ZibsCatalogue {
  const { cache } = useApolloClient();
  const country = useQuery(ZIBS_STORE_COUNTRY_QUERY);
  const rawCountryCode = country.data?.requestInfo?.countryCodeAlpha2 ?? undefined;
  usePublishGeoCountry(rawCountryCode);
  const { data, error, refetch } = useQuery(MWEB_ZIBS_BUY_CARD_OFFERS_QUERY, {
    variables: { platform: deviceBillingPlatform(), countryCode: rawCountryCode || 'US' },
    skip: country.loading,
    fetchPolicy: 'cache-and-network',
    // Otherwise every pushed balance would request the catalogue again.
    nextFetchPolicy: 'cache-first',
    errorPolicy: 'all',
  });

  const userId = data?.currentUser?.id;
  const retry = useCallback(() => {
    const id = userId && cache.identify({ __typename: 'User', id: userId });
    if (id) {
      cache.evict({ id, fieldName: 'zibsProducts' });
      cache.gc();
    }
    refetch().catch(noop);
  }, [cache, userId, refetch]);

  const isEmpty = productsOf(data).length === 0;
  const settled = !country.loading && Boolean(data || error);
  return {
    data,
    state: zibsLoadState({ settled, failed: Boolean(error) && isEmpty, isEmpty }),
    rawCountryCode,
    retry,
  };
}
