import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { mapReplayPage, replayPageVariables } from './comments';
import { mapVodMetadata } from './metadata';
import { CORVALE_VOD_CHAT_REPLAY_COMMENTS_QUERY, CORVALE_VOD_METADATA_QUERY } from './queries';

/** A past broadcast's metadata and the first page of its chat. `loading` and `errored` are the metadata's alone. */
export function useCorvaleVodData(videoId: string, { startSeconds = 0, skip = false } = {}) {
  const metadata = useQuery(CORVALE_VOD_METADATA_QUERY, {
    variables: { id: videoId, thumbnailWidth: 1080, thumbnailHeight: 1920 },
    skip,
  });
  const comments = useQuery(CORVALE_VOD_CHAT_REPLAY_COMMENTS_QUERY, {
    variables: replayPageVariables(videoId, startSeconds),
    skip,
  });
  const video = metadata.data?.video;
  const model = useMemo(() => mapVodMetadata(video), [video]);
  const page = useMemo(() => mapReplayPage(comments.data), [comments.data]);
  return { model, loading: metadata.loading, errored: metadata.error !== undefined, ...page };
}
