import { useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { useMaybeFlagBoolean } from '#app/platform';
import type { Channel } from '#app/theatre-session';
import { GIF_PICKER_FLAG, useGifPickerSurface } from '../room';

// Goes by the benefit's tier, which every purchase and upgrade writes to the cache.
const GIF_ENTITLEMENT_QUERY = graphql(`
  query ChatGifEntitlement($channelLogin: String!) {
    channel: user(login: $channelLogin) {
      id
      self {
        subscriptionBenefit {
          id
          tier
        }
      }
      subscriptionProducts {
        id
        tier
        hasGifs
      }
    }
  }
`);

/** Loaded with the chat, so that the palette has its tabs from its first render. */
export function useGifData({ id, login: channelLogin, viewer }: Channel) {
  const skip = !useMaybeFlagBoolean(GIF_PICKER_FLAG, false) || !viewer.isLoggedIn || !channelLogin;
  const channel = useQuery(GIF_ENTITLEMENT_QUERY, { variables: { channelLogin }, skip }).data?.channel;
  const tier = channel?.self?.subscriptionBenefit?.tier;
  const product = channel?.subscriptionProducts?.find((each) => tier && each?.tier === tier);
  const hasGifs = channel ? product?.hasGifs === true : null;
  return { hasGifs, gifSurface: useGifPickerSurface(id, hasGifs) };
}
