import type { ApolloClient } from '@apollo/client';
import { CombinedGraphQLErrors } from '@apollo/client/errors';
import { type DocumentType, UNBATCHED } from '#app/graphql';
import { isCreating, portraitRenditionURL } from './assets';
import { RECAPS_CURATION_QUERY } from './documents';
import {
  type CandidateClip,
  type CandidateEdge,
  type CurationRecap,
  mapCandidates,
  mapRecap,
} from './records';

export const CANDIDATE_SORTS = ['popular', 'recent', 'chronological'] as const;
export type CandidateSort = (typeof CANDIDATE_SORTS)[number];

const SERVICE_SORTS = { popular: 'POPULAR', recent: 'RECENT', chronological: 'CHRONOLOGICAL' } as const;
const MAX_PAGES = 10;

export interface CurationStream {
  vodID: string | undefined;
  recap: CurationRecap | null;
  candidates: readonly CandidateClip[];
  /** The unsigned URL of each clip's portrait video, by slug. */
  renditionURLs: ReadonlyMap<string, string | null>;
  /** False if single clips have failed to load. */
  isComplete: boolean;
  /** Whether the service is still making some of the clips. Until then, they may have neither video nor thumbnail. */
  isCreatingClips: boolean;
}

interface StreamRequest {
  channelID: string | undefined;
  startedAt: string | null | undefined;
  sort: CandidateSort;
}

function summaryOf(data: DocumentType<typeof RECAPS_CURATION_QUERY> | undefined) {
  const summaries = data?.user?.streamSummaries;
  if (!summaries) throw new Error("The channel's streams are not available to this viewer");
  return summaries[0];
}

/**
 * Whether nothing has failed but single clips, which the lists then leave out. `ALLOWS_FAILED_ENTRIES` would also
 * ignore a recap that failed, since it is part of an entry in the list of streams.
 */
const haveOnlyClipsFailed = (error: unknown): boolean =>
  CombinedGraphQLErrors.is(error) &&
  error.errors.every(({ path }) => path?.slice(0, -1).some((step) => step === 'edges' || step === 'clips'));

/** Reads a stream's recap and all its candidates: the role filter counts and filters them on the device. */
export async function readStream(
  client: ApolloClient,
  { channelID, startedAt, sort }: StreamRequest,
): Promise<CurationStream> {
  if (!channelID) throw new Error('No channel was given, and nobody is signed in');
  let isComplete = true;
  const readPage = async (after?: string) => {
    const { data, error } = await client.query({
      query: RECAPS_CURATION_QUERY,
      variables: { channelID, startedAt, sort: SERVICE_SORTS[sort], after },
      fetchPolicy: 'no-cache',
      errorPolicy: 'all',
      // A read that follows a mutation must not share the response of one from before it.
      context: { ...UNBATCHED, queryDeduplication: false },
    });
    if (error && !haveOnlyClipsFailed(error)) throw error;
    isComplete &&= !error;
    return summaryOf(data);
  };

  const summary = await readPage();
  let page = summary?.streamRecap?.recapCandidates;
  const edges: CandidateEdge[] = [...(page?.edges ?? [])];
  for (let count = 1; count < MAX_PAGES; count++) {
    const cursor = page?.pageInfo?.hasNextPage && page.edges?.at(-1)?.cursor;
    if (!cursor) break;
    page = (await readPage(cursor))?.streamRecap?.recapCandidates;
    edges.push(...(page?.edges ?? []));
  }

  const recap = summary?.streamRecap?.recap;
  const clips = [...edges.map(({ node }) => node?.clip), ...(recap?.clips ?? []).map(({ clip }) => clip)];
  // Clips that move between pages while they are read come twice.
  const candidates = new Map(mapCandidates({ recapCandidates: { edges } }).map((clip) => [clip.slug, clip]));
  return {
    vodID: summary?.video?.id,
    recap: mapRecap({ recap }),
    candidates: [...candidates.values()],
    isComplete,
    isCreatingClips: clips.some((clip) => clip?.assets?.some(isCreating)),
    renditionURLs: new Map(
      clips.flatMap((clip) => (clip?.slug ? [[clip.slug, portraitRenditionURL(clip)]] : [])),
    ),
  };
}
