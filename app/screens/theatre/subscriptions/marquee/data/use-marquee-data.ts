/*
 * Fetches a channel's subscription benefits and combines them with its GIF permission. The query's
 * response goes through the two transforms, and the tier summaries then decide which tier, if any,
 * to offer for GIFs. A skipped or failed query counts as no response, so the data is null and the
 * tiers are empty. Errors are reported from an effect and aren't returned to the caller.
 */
import { useQuery } from '@apollo/client/react';
import { useEffect, useMemo, useState } from 'react';
import { PixelRatio } from 'react-native';
import { channelPermitsGifs, cheapestGifTier, tierStringFromNumber } from '#app/commerce/subscriptions';
import { useSellsTier } from '#app/commerce/subscriptions/tiers';
import { usePlatformOrNull } from '#app/platform';
import { reportErrorToSentryAndKavel } from '#app/telemetry';
import { useGifPickerConfig } from '../../../chat/room';
import { GET_SUBSCRIPTION_BENEFITS_MARQUEE_QUERY } from './query';
import { transformMarqueeData, transformTierMarqueeData } from './transforms';

interface Options {
  channelID: string | undefined;
  skip?: boolean;
  /** Also asks whether the channel permits GIFs. Without it no tier has them. */
  gifs?: boolean;
}

/** What a subscription to a channel brings. Each value keeps its identity while its inputs do. */
export function useBenefitsMarqueeData({ channelID = '', skip = false, gifs = false }: Options) {
  const platform = usePlatformOrNull();
  // Read once per mount, so the image URLs don't change between renders.
  const [pixelRatio] = useState(() => PixelRatio.get());
  // An absent channel ID defaults to an empty string, which skips the query just as the option
  // does.
  const isSkipped = skip || !channelID;
  const query = useQuery(GET_SUBSCRIPTION_BENEFITS_MARQUEE_QUERY, {
    variables: { channelID },
    skip: isSkipped,
  });
  const { error } = query;
  // After an error even partial data is ignored, so the pages see a full response or none.
  const response = isSkipped || error ? undefined : query.data;
  const gifConfig = useGifPickerConfig(channelID || undefined, false, gifs && !skip, true);
  const gifsPermitted = channelPermitsGifs(gifConfig);

  // Runs once for each new error object. If the platform isn't there yet, the effect runs again
  // when it arrives.
  useEffect(() => {
    if (!error || !platform) return;
    reportErrorToSentryAndKavel(platform.errorReporter, platform.analytics, error, {
      level: 'warning',
      tags: {
        vx_error_type: 'gql-graphql',
        vx_surface: 'theatre',
        vx_operation: 'GetSubscriptionBenefitsMarquee',
      },
      additionalInfo: { channelID },
    });
  }, [error, platform, channelID]);

  const data = useMemo(() => transformMarqueeData(response, pixelRatio), [response, pixelRatio]);
  const tierData = useMemo(
    () => transformTierMarqueeData(response, gifsPermitted, pixelRatio),
    [response, gifsPermitted, pixelRatio],
  );
  // Stays true until both sources have settled, because the GIF answer can still change the tier
  // data.
  const loading = query.loading || gifConfig.status === 'fetching';
  const gifTier = cheapestGifTier(tierData);
  // The hook must run on every render, so it also gets the empty value when no tier has GIFs. The
  // tier is offered only if it is actually sold.
  const gifsUpsellTier = useSellsTier(gifTier && tierStringFromNumber(gifTier)) ? gifTier : null;
  return useMemo(
    () => ({ data, tierData, gifsUpsellTier, loading }),
    [data, tierData, gifsUpsellTier, loading],
  );
}
