import { CombinedGraphQLErrors } from '@apollo/client/errors';
import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { ALLOWS_FAILED_ENTRIES } from '#app/graphql';
import { keepForNextViewer, useLastKnown } from '#app/platform';
import { mapReplayPage, replayPageVariables } from './comments';
import { mapVodMetadata } from './metadata';
import { CORVALE_VOD_CHAT_REPLAY_COMMENTS_QUERY, CORVALE_VOD_METADATA_QUERY } from './queries';

interface VodDataOptions {
  /** Where the chat begins. Null while that isn't known: then the metadata loads alone. */
  startSeconds?: number | null;
  skip?: boolean;
}

/** A past broadcast's metadata and the first page of its chat. `loading` and `errored` are the metadata's alone. */
export function useCorvaleVodData(videoId: string, { startSeconds = 0, skip = false }: VodDataOptions = {}) {
  const metadata = useQuery(CORVALE_VOD_METADATA_QUERY, {
    variables: { id: videoId, thumbnailWidth: 1080, thumbnailHeight: 1920 },
    // A running broadcast has grown since the last visit.
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
    skip,
  });
  const comments = useQuery(CORVALE_VOD_CHAT_REPLAY_COMMENTS_QUERY, {
    variables: replayPageVariables(videoId, startSeconds ?? 0),
    skip: skip || startSeconds === null,
    context: ALLOWS_FAILED_ENTRIES,
  });
  // A login empties the cache. The video plays on meanwhile.
  const video = useLastKnown(videoId, metadata.data?.video, keepForNextViewer);
  const model = useMemo(() => mapVodMetadata(video), [video]);
  const page = useMemo(() => mapReplayPage(comments.data), [comments.data]);
  const { loading, error } = metadata;
  // A lost request, as in a tunnel, says nothing about the video. The client repeats it until there is an answer.
  const isLost = !model && error !== undefined && !CombinedGraphQLErrors.is(error);
  return { model, loading: loading || isLost, errored: !model && error !== undefined && !isLost, ...page };
}
