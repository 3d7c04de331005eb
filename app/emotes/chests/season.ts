import type { WatchQueryFetchPolicy } from '@apollo/client';
import { useApolloClient, useQuery } from '@apollo/client/react';
import { useCallback, useMemo } from 'react';
import { useMaybeFlagBoolean, usePlatformOrNull } from '#app/platform';
import { buildLegendaryEmoteCollection } from './collection';
import { LEGENDARY_EMOTE_COLLECTION_QUERY } from './documents';

export const EMOTE_LEVELING_FLAG = 'pemmaro_emote_leveling';

export const useEmoteLevelingFlag = (): boolean => useMaybeFlagBoolean(EMOTE_LEVELING_FLAG, false);

function useSeason(
  channelID: string | undefined,
  skip: boolean,
  fetchPolicy: WatchQueryFetchPolicy = 'cache-first',
) {
  const variables = { channelID: channelID ?? null };
  // The old data stays during a refetch, so its start needs no render.
  const { data, loading, error, refetch } = useQuery(LEGENDARY_EMOTE_COLLECTION_QUERY, {
    variables,
    skip,
    fetchPolicy,
    notifyOnNetworkStatusChange: false,
  });
  return { season: skip ? undefined : data?.legendaryEmoteSeason, loading, error, refetch };
}

/** Whether a signed-in viewer earns chests in this channel. False while the season loads. */
export function useEmoteLevelingEnabled(
  channelID: string | undefined,
  fetchPolicy?: WatchQueryFetchPolicy,
): boolean {
  const isLoggedIn = usePlatformOrNull()?.session.isLoggedIn === true;
  const isEligible = useEmoteLevelingFlag() && isLoggedIn && Boolean(channelID);
  return Boolean(useSeason(channelID, !isEligible, fetchPolicy).season?.campaign);
}

/** The season's emotes and the viewer's unopened chests. `refetch` returns nothing while the query is skipped. */
export function useLegendaryEmoteCollection({
  channelID,
  skip,
}: {
  channelID?: string;
  skip?: boolean;
} = {}) {
  const isSkipped = !useEmoteLevelingFlag() || skip === true;
  const { season, loading, error, refetch: refetchSeason } = useSeason(channelID, isSkipped);
  const collection = useMemo(() => buildLegendaryEmoteCollection(season) ?? undefined, [season]);
  const refetch = useCallback(() => {
    if (isSkipped) return undefined;
    return refetchSeason().then(
      ({ data }) => data?.legendaryEmoteSeason?.userProgress?.chestInventory ?? undefined,
    );
  }, [isSkipped, refetchSeason]);
  return {
    loading,
    failed: Boolean(error) && !season,
    collection,
    chestInventory: season?.userProgress?.chestInventory ?? undefined,
    refetch,
  };
}

/** Marks emotes as owned in the cached season. Writes nothing when they already are. */
export function useMarkLegendaryEmotesOwned(channelID: string | undefined) {
  const { cache } = useApolloClient();
  return useCallback(
    (emoteIds: readonly string[]): void => {
      const variables = { channelID: channelID ?? null };
      cache.updateQuery({ query: LEGENDARY_EMOTE_COLLECTION_QUERY, variables }, (data) => {
        const season = data?.legendaryEmoteSeason;
        if (!season?.emotePool) return undefined;
        const emotePool = season.emotePool.map((entry) =>
          !entry.isOwned && entry.emote?.id && emoteIds.includes(entry.emote.id)
            ? { ...entry, isOwned: true }
            : entry,
        );
        const hasChanged = emotePool.some((entry, index) => entry !== season.emotePool?.[index]);
        return hasChanged ? { ...data, legendaryEmoteSeason: { ...season, emotePool } } : undefined;
      });
    },
    [cache, channelID],
  );
}
