/*
 * Joins the tracks found in campaigns with the lanes that the viewer has selected, and saves a new
 * choice. Both hooks ask the same query with ids from `progressionTrackIDs`, so for the same
 * campaigns they share one cache entry, and a lane equipped through one hook reaches the other.
 * `equipLane` writes that entry first for display, and again when the mutation returns a
 * selection.
 */
import type { ApolloCache } from '@apollo/client';
import { useApolloClient, useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { graphql, showInCache } from '#app/graphql';
import { type RefusablePayload, type SaveOutcome, saveLatest } from '#app/platform';
import {
  buildProgressionTracks,
  type DropsCampaign,
  ownedBadgeArt,
  progressionTrackIDs,
  unselectedTrackCampaignID,
} from '../model';
import { PARTNER_OWNED_BADGES_QUERY } from './collection-queries';

/**
 * Apollo caches the answer per list of ids, so a reader and a writer meet only with the same ids
 * in the same order.
 */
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

/** The viewer's tracks with their lanes. `equipLane` selects one, which shows at once. */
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
  // A `Map` made from undefined is empty, so until data arrives no track has a selection.
  const selections = new Map(data?.trackSelections?.map(({ track, lane }) => [track, lane]));

  function equipLane(track: string, lane: string): Promise<SaveOutcome<RefusablePayload>> {
    // The object carries `__typename` and each field that the query selects, or the cached list
    // would read back as incomplete.
    const selection = { __typename: 'TrackSelection', id: track, track, lane };
    const cached = { query: PROGRESSION_TRACK_SELECTIONS_QUERY, variables: { tracks: trackIds } };
    // Replaces the track's entry and leaves the others: with a on x and b on y, equipping z on a
    // gives b on y and a on z.
    const write = (cache: ApolloCache) =>
      void cache.updateQuery(cached, (old) => ({
        trackSelections: [...(old?.trackSelections ?? []).filter((one) => one.track !== track), selection],
      }));
    return saveLatest<RefusablePayload>({
      subject: `drops-lane/${track}`,
      value: lane,
      show: () => showInCache(client, write),
      async send() {
        const { data } = await client.mutate({
          mutation: SET_PROGRESSION_TRACK_SELECTION_MUTATION,
          variables: { input: { track, lane } },
          update: (cache, { data }) => data?.setTrackSelection?.selection && write(cache),
        });
        const payload = data?.setTrackSelection;
        // A payload with neither a selection nor an error settles nothing, so it becomes null, the
        // same as no payload.
        return payload?.selection || payload?.error ? payload : null;
      },
    });
  }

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
  // Without this check, missing data would look like a viewer with no selections, and the prompt
  // could show too early.
  if (isSkipped || !data) return undefined;
  return unselectedTrackCampaignID(campaigns, new Set(data.trackSelections?.map(({ track }) => track)));
}
