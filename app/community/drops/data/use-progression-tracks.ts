import { useApolloClient, useQuery } from '@apollo/client/react';
import { useCallback, useMemo } from 'react';
import { graphql } from '#app/graphql';
import { useLatestRef } from '#app/platform';
import {
  buildProgressionTracks,
  type DropsCampaign,
  ownedBadgeArt,
  progressionTrackIDs,
  unselectedTrackCampaignID,
} from '../model';
import { PARTNER_OWNED_BADGES_QUERY } from './collection-queries';

const PROGRESSION_TRACK_SELECTIONS_QUERY = graphql(`
  query ProgressionTrackSelections($tracks: [ID!]!) {
    trackSelections(tracks: $tracks) { id track lane }
  }
`);

const SET_PROGRESSION_TRACK_SELECTION_MUTATION = graphql(`
  mutation SetProgressionTrackSelection($input: SetTrackSelectionInput!) {
    setTrackSelection(input: $input) { selection { id track lane } error }
  }
`);

const optimisticSelection = (track: string, lane: string) => ({
  setTrackSelection: {
    __typename: 'SetTrackSelectionPayload',
    error: null,
    selection: { __typename: 'TrackSelection', id: track, track, lane },
  },
});

/** The viewer's tracks with their lanes. `equipLane` resolves to the service's error, or to null on success. */
export function useProgressionTracks(
  campaigns: readonly DropsCampaign[],
  { skip = false, now }: { skip?: boolean; now?: number } = {},
) {
  const client = useApolloClient();
  const trackIds = progressionTrackIDs(campaigns);
  const isSkipped = skip || trackIds.length === 0;
  const { data, loading } = useQuery(PROGRESSION_TRACK_SELECTIONS_QUERY, {
    variables: { tracks: trackIds },
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
    skip: isSkipped,
  });
  const owned = useQuery(PARTNER_OWNED_BADGES_QUERY, { skip: isSkipped }).data?.currentUser?.availableBadges;
  const selections = new Map(data?.trackSelections?.map(({ track, lane }) => [track, lane]));

  const latestTrackIds = useLatestRef(trackIds);
  const equipLane = useCallback(
    async (track: string, lane: string): Promise<string | null> => {
      const cached = {
        query: PROGRESSION_TRACK_SELECTIONS_QUERY,
        variables: { tracks: latestTrackIds.current },
      };
      const response = await client.mutate({
        mutation: SET_PROGRESSION_TRACK_SELECTION_MUTATION,
        variables: { input: { track, lane } },
        optimisticResponse: optimisticSelection(track, lane),
        update(cache, result) {
          const selection = result.data?.setTrackSelection?.selection;
          if (!selection) return;
          cache.updateQuery(cached, (old) => ({
            trackSelections: [
              ...(old?.trackSelections ?? []).filter((one) => one.track !== track),
              selection,
            ],
          }));
        },
      });
      const payload = response.data?.setTrackSelection;
      return payload?.error ?? (payload?.selection ? null : 'NO_SELECTION');
    },
    [client, latestTrackIds],
  );

  const tracks = buildProgressionTracks(campaigns, selections, now, ownedBadgeArt(owned));
  return { loading, tracks, equipLane };
}

/** The id of a campaign in which the viewer has yet to pick a lane. */
export function useTrackSelectionPrompt(
  campaigns: readonly DropsCampaign[],
  { skip = false }: { skip?: boolean } = {},
): string | undefined {
  const tracks = useMemo(() => progressionTrackIDs(campaigns), [campaigns]);
  const isSkipped = skip || tracks.length === 0;
  const { data } = useQuery(PROGRESSION_TRACK_SELECTIONS_QUERY, { variables: { tracks }, skip: isSkipped });
  if (isSkipped || !data) return undefined;
  return unselectedTrackCampaignID(campaigns, new Set(data.trackSelections?.map(({ track }) => track)));
}
