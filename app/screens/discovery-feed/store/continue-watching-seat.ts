/*
 * Finds the video that the viewer left unfinished and the Live row where it belongs. The flags are
 * settled first: without network values, with the feature off or in an arm without a row, the
 * result is null and no request is made. Otherwise the first viewed video becomes a feed edge, and
 * a failed query is reported and gives null.
 */
import type { ApolloClient } from '@apollo/client';
import { ALLOWS_FAILED_ENTRIES } from '#app/graphql';
import { type PlatformFlags, type ReportError, whenNetworkFlagsBound } from '#app/platform';
import { CONTINUE_WATCHING_VOD_QUERY, type ContinueWatchingAnswer, type VideoContent } from '../model';
import type { SeatedEdge } from './session';

export const CONTINUE_WATCHING_FLAG = 'pemmaro-discovery-feed-continue-watching';
export const CONTINUE_WATCHING_EXPERIMENT_FLAG = 'Continue-watching-VOD--Adjacent-Creators-on-FSF';

const NETWORK_FLAGS_WAIT_MS = 8000;

/** The row of the Live feed that each arm gives to the video. */
const SLOT_BY_ARM = new Map([
  ['cwvod6_aceclip10', 6],
  ['cwvod6_acevod10', 6],
  ['aceclip6_cwvod10', 10],
  ['acevod6_cwvod10', 10],
]);

function pickContinueWatchingVod(data: ContinueWatchingAnswer | undefined): VideoContent | null {
  // Only the first entry counts: if its node is null, later entries aren't tried.
  const { node, history } = data?.currentUser?.viewedVideos?.edges?.[0] ?? {};
  if (!node) return null;
  const { owner } = node;
  // Reshapes the answer into a feed video: the position moves from the history entry to `self`,
  // and an owner without `self` gets one with no follower.
  return {
    ...node,
    owner: owner && { ...owner, self: owner.self ?? { follower: null } },
    self: { viewingHistory: { position: history?.position } },
  };
}

/** The past broadcast that the viewer may continue, with its row. Never rejects: the feed does without it. */
export async function fetchContinueWatchingSeat(
  client: ApolloClient,
  flags: PlatformFlags | undefined,
  reportError: ReportError,
): Promise<SeatedEdge | null> {
  // Must precede the flag reads below, which could otherwise see bundled values and pick the wrong
  // arm.
  if (!flags || !(await whenNetworkFlagsBound(flags, NETWORK_FLAGS_WAIT_MS))) return null;
  if (!flags.getBoolean(CONTINUE_WATCHING_FLAG, false)) return null;
  // The default, 'control', has no entry in the map, so it ends below like an unknown arm.
  const slot = SLOT_BY_ARM.get(flags.getString(CONTINUE_WATCHING_EXPERIMENT_FLAG, 'control'));
  if (slot === undefined) return null;
  try {
    // Skips reading the cache, so a repeated call gets the present viewing position.
    const { data } = await client.query({
      query: CONTINUE_WATCHING_VOD_QUERY,
      fetchPolicy: 'network-only',
      context: ALLOWS_FAILED_ENTRIES,
    });
    const content = pickContinueWatchingVod(data);
    if (!content) return null;
    return {
      edge: {
        id: `continue-watching:${content.id}`,
        cursor: null,
        node: { __typename: 'FeedVideo', content },
      },
      slot,
    };
  } catch (error) {
    reportError(error, {
      level: 'error',
      componentName: 'DiscoveryFeed',
      additionalInfo: { operation: 'ContinueWatchingFeedVod' },
    });
    return null;
  }
}
