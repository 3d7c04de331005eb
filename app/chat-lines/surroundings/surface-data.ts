import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { PixelRatio } from 'react-native';
import type { CheerLookup } from '#app/chat';
import { CHAT_CHEERMOTES_QUERY, cheermoteScaleForPixelRatio } from '#app/commerce/cheermotes';
import { type BadgeRegistry, buildBadgeRegistry, CHAT_BADGES_QUERY } from '../model/badges';
import { buildCheerLookupFromCheermotesData } from '../model/cheer-lookup';

export const CHEER_RENDER_SCALE = cheermoteScaleForPixelRatio(PixelRatio.get());

export interface ChannelBadges {
  badgeRegistry: BadgeRegistry;
  isLoading: boolean;
  /** The channel's colour, from the same query as the badges. */
  primaryColorHex: string | null;
}

/** What fails in an answer, such as one picture or the viewer's balance, doesn't cost the lines the rest. */
const optionsFor = (channelLogin: string) =>
  ({ variables: { channelLogin }, skip: !channelLogin, errorPolicy: 'all' }) as const;

/** The badges for a surface's lines. Skips the query without a login. */
export function useChannelBadges(channelLogin: string): ChannelBadges {
  const { data } = useQuery(CHAT_BADGES_QUERY, optionsFor(channelLogin));
  return {
    badgeRegistry: useMemo(() => buildBadgeRegistry(data), [data]),
    isLoading: !data,
    primaryColorHex: data?.user?.primaryColorHex ?? null,
  };
}

/** The cheermotes for the lines of a surface, for its `ChatCheermoteProvider`. */
export function useChannelCheermotes(channelLogin: string): CheerLookup {
  const { data } = useQuery(CHAT_CHEERMOTES_QUERY, optionsFor(channelLogin));
  const config = data?.cheerConfig;
  const channel = data?.channel?.cheer;
  return useMemo(
    () => buildCheerLookupFromCheermotesData(config, channel, CHEER_RENDER_SCALE),
    [config, channel],
  );
}
