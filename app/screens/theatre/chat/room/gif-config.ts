import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { cheapestGifTier, type TierNumber, tierNumberFromString } from '#app/commerce/subscriptions/tiers';
import { type DocumentType, graphql } from '#app/graphql';
import { useMaybeFlagBoolean } from '#app/platform';

export const GIF_PICKER_FLAG = 'pemmaro-gif-picker';

export const GIF_PICKER_CONFIG_QUERY = graphql(`
  query GifPickerConfig($channelID: ID!) {
    gifPickerConfig(channelID: $channelID) {
      isEnabled
      isAllowlisted
      apiKey
      contentRating
    }
    user(id: $channelID) {
      id
      subscriptionProducts {
        id
        tier
        hasGifs
      }
    }
  }
`);

export interface GifPickerConfig {
  isEnabled: boolean;
  isAllowlisted: boolean | null;
  apiKey: string | null;
  contentRating: string | null;
  /** The lowest tier above tier 1 that carries GIFs. */
  purchasableGifTier: TierNumber | null;
}

export type GifPickerLoadState =
  { status: 'unfetched' | 'fetching' | 'failed' } | { status: 'fetched'; config: GifPickerConfig };

const GIF_PICKER_CONFIG_UNFETCHED: GifPickerLoadState = Object.freeze({ status: 'unfetched' });
const GIF_PICKER_CONFIG_FETCHING: GifPickerLoadState = Object.freeze({ status: 'fetching' });
const GIF_PICKER_CONFIG_FAILED: GifPickerLoadState = Object.freeze({ status: 'failed' });

export function selectGifPickerConfig(
  data: DocumentType<typeof GIF_PICKER_CONFIG_QUERY> | undefined,
): GifPickerConfig | null {
  if (!data?.gifPickerConfig) return null;
  const { isEnabled, isAllowlisted = null, apiKey = null, contentRating = null } = data.gifPickerConfig;
  const withGifs = (data.user?.subscriptionProducts ?? []).flatMap((product) => {
    const tier = tierNumberFromString(product?.tier);
    return tier && product?.hasGifs ? [[tier, product] as const] : [];
  });
  const purchasableGifTier = cheapestGifTier(Object.fromEntries(withGifs));
  return { isEnabled, isAllowlisted, apiKey, contentRating, purchasableGifTier };
}

/** Loads a channel's GIF configuration, but only for a viewer who has GIFs or may be offered them. */
export function useGifPickerConfig(
  channelId: string | null | undefined,
  hasGifs: boolean,
  upsellEnabled: boolean,
  preferCache = false,
): GifPickerLoadState {
  const skip = !useMaybeFlagBoolean(GIF_PICKER_FLAG, false) || !channelId || !(hasGifs || upsellEnabled);
  const { data, error, loading, variables } = useQuery(GIF_PICKER_CONFIG_QUERY, {
    variables: { channelID: channelId ?? '' },
    skip,
    fetchPolicy: preferCache ? 'cache-first' : 'network-only',
    nextFetchPolicy: (_policy, { reason }) =>
      reason === 'variables-changed' ? 'network-only' : 'cache-first',
  });
  const isFetching = loading || variables.channelID !== channelId;
  return useMemo(() => {
    if (skip) return GIF_PICKER_CONFIG_UNFETCHED;
    if (isFetching) return GIF_PICKER_CONFIG_FETCHING;
    const config = selectGifPickerConfig(data);
    return error || !config ? GIF_PICKER_CONFIG_FAILED : { status: 'fetched', config };
  }, [skip, isFetching, data, error]);
}
