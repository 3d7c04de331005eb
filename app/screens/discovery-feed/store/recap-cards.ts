import type { ApolloClient } from '@apollo/client';
import { useShallow } from 'zustand/react/shallow';
import { ALLOWS_FAILED_ENTRIES } from '#app/graphql';
import { type PlatformFlags, whenNetworkFlagsBound } from '#app/platform';
import {
  clampRecapCards,
  mapRecapCards,
  RECAPS_PREVIEWS_INPUT,
  RECAPS_PREVIEWS_QUERY,
  type RecapCard,
} from '../model';
import { useFeedSelector } from './provider';
import { selectLiveSession } from './views';

const RECAPS_FLAG = 'pemmaro-discovery-feed-recaps';
const NETWORK_FLAGS_WAIT_MS = 2500;

/** The recap row's cards. A first start has no flags yet, so the flag gets a moment to arrive. */
export async function fetchRecapCards(client: ApolloClient, flags?: PlatformFlags): Promise<RecapCard[]> {
  if (!flags) return [];
  const isOn = () => flags.getBoolean(RECAPS_FLAG, false);
  if (!isOn()) await whenNetworkFlagsBound(flags, NETWORK_FLAGS_WAIT_MS);
  if (!isOn()) return [];
  const { data } = await client.query({
    query: RECAPS_PREVIEWS_QUERY,
    variables: { input: RECAPS_PREVIEWS_INPUT },
    fetchPolicy: 'no-cache',
    context: ALLOWS_FAILED_ENTRIES,
  });
  return mapRecapCards(data);
}

/** The cards that the recap row shows: none of a blocked creator, and only as many as fill its grid. */
export const useShownRecapCards = (): readonly RecapCard[] =>
  useFeedSelector(
    useShallow((state) => {
      const cards = selectLiveSession(state)?.recapCards ?? [];
      return clampRecapCards(cards.filter(({ creatorId }) => !state.blockedUserIds.has(creatorId)));
    }),
  );
