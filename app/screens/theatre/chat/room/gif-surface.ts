import { useMemo } from 'react';
import { useT2T3Experiment } from '#app/commerce/subscriptions/tiers';
import { useMaybeFlagBoolean } from '#app/platform';
import { useTheatreSubscribe } from '#app/theatre-session';
import {
  GIF_PICKER_FLAG,
  type GifPickerConfig,
  type GifPickerLoadState,
  useGifPickerConfig,
} from './gif-config';

export type GifTabContents = 'gif_content' | 'tiered_sub_cta' | null;

export interface GifRequestParams {
  apiKey: string;
  rating: 'g' | 'pg' | 'pg-13';
}

export interface GifPickerSurface {
  contents: GifTabContents;
  loadState: GifPickerLoadState;
  params: GifRequestParams | null;
  entitled: boolean;
}

const isChannelGifPickerEligible = (config: GifPickerConfig) => config.isAllowlisted ?? config.isEnabled;

export function gifTabContents(
  flagEnabled: boolean,
  upsellEnabled: boolean,
  hasGifs: boolean,
  loadState: GifPickerLoadState,
): GifTabContents {
  if (!flagEnabled || loadState.status !== 'fetched') return null;
  const { config } = loadState;
  if (!isChannelGifPickerEligible(config)) return null;
  if (hasGifs) return 'gif_content';
  return upsellEnabled && config.isEnabled && config.purchasableGifTier !== null ? 'tiered_sub_cta' : null;
}

function providerRatingFor(contentRating: string | null): GifRequestParams['rating'] {
  if (contentRating === 'G_PG') return 'pg';
  return contentRating === 'PG_13' ? 'pg-13' : 'g';
}

export const gifRequestParams = ({ apiKey, contentRating }: GifPickerConfig): GifRequestParams | null =>
  apiKey === null ? null : { apiKey, rating: providerRatingFor(contentRating) };

/** What the GIFs tab shows in a channel. `entitlement` is null until it is known. */
export function useGifPickerSurface(
  channelId: string | undefined,
  entitlement: boolean | null,
): GifPickerSurface {
  const flagEnabled = useMaybeFlagBoolean(GIF_PICKER_FLAG, false);
  const { isEnabled: sellsTiers } = useT2T3Experiment({ enabled: flagEnabled && entitlement === false });
  const upsellEnabled = useTheatreSubscribe().canBuyNextTier && sellsTiers;
  const hasGifs = entitlement === true;
  const loadState = useGifPickerConfig(channelId, hasGifs, upsellEnabled);
  const contents = gifTabContents(flagEnabled, upsellEnabled, hasGifs, loadState);
  return useMemo(
    () => ({
      contents,
      loadState,
      params: loadState.status === 'fetched' ? gifRequestParams(loadState.config) : null,
      entitled: contents === 'gif_content',
    }),
    [contents, loadState],
  );
}
