import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { useAvailableEmoteSets } from '../lists/available-sets';
import { buildLegendaryCollection, countUnopenedChests } from './collection';
import { LEGENDARY_EMOTE_SEASON_QUERY } from './queries';

interface SeasonOptions {
  channelID?: string | null;
  skip?: boolean;
  /** Also counts as owned what the cached emote sets hold, which can be newer than the season. Sends no request. */
  liveOwnership?: boolean;
}

export function useLegendaryEmoteSeason({ channelID, skip, liveOwnership }: SeasonOptions = {}) {
  const { data, loading } = useQuery(LEGENDARY_EMOTE_SEASON_QUERY, {
    variables: { channelID: channelID ?? null },
    skip,
  });
  const season = data?.legendaryEmoteSeason;
  const sets = useAvailableEmoteSets(liveOwnership && !skip ? channelID : null, 'cache-only');

  // Joined into a text, so that a change to unrelated emotes doesn't rebuild the collection.
  const newlyOwned = useMemo(() => {
    const ownedIDs = new Set(sets.flatMap(({ emotes }) => emotes?.map(({ id }) => id) ?? []));
    return (season?.emotePool ?? [])
      .flatMap(({ emote, isOwned }) => (emote && !isOwned && ownedIDs.has(emote.id) ? emote.id : []))
      .join(' ');
  }, [season, sets]);

  const collection = useMemo(
    () => (season ? buildLegendaryCollection(season, newlyOwned.split(' ')) : null),
    [season, newlyOwned],
  );
  const unopenedChests = countUnopenedChests(season);
  return {
    loading,
    isEligible: Boolean(season?.campaign),
    collection,
    unopenedChests,
    hasUnopenedChests: unopenedChests.premiumCount + unopenedChests.freeCount > 0,
  };
}
