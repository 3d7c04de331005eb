import { useApolloClient } from '@apollo/client/react';
import { useEffect } from 'react';
import { graphql } from '#app/graphql';
import { subscribeAnyChannelProfileState, subscribeBrowseCategoryState } from '#app/host';
import { createViewerStore, joinSubscriptions, useFactRead } from '#app/platform';

const WATCHED_POSITION_QUERY = graphql(`
  query WatchedPosition($id: ID!) {
    video(id: $id) { id self { viewingHistory { position } } }
  }
`);

/** Outlives the cards: turning the phone while a video covers their list replaces them. */
const useOpenedVideos = createViewerStore(() => ({ ids: new Set<string>() }));

export const noteOpenedVideo = (videoId: string): void =>
  useOpenedVideos.setState(({ ids }) => ({ ids: new Set([...ids, videoId]) }));

/** Whether the viewer has opened a video from one of its cards. */
export const useHasOpenedVideo = (videoId: string): boolean => useOpenedVideos(({ ids }) => ids.has(videoId));

/**
 * Reads how far the viewer has watched a video whenever the host uncovers one of our screens. Its cards follow the cache.
 * Renders nothing: mount it once the video has been opened.
 */
export function WatchedPositionSync({ videoId }: { videoId: string }): null {
  const client = useApolloClient();
  const read = useFactRead(() =>
    client.query({
      query: WATCHED_POSITION_QUERY,
      variables: { id: videoId },
      fetchPolicy: 'network-only',
    }),
  );
  useEffect(() => {
    const onState = ({ visible }: { visible: boolean }) => {
      if (visible) read.start();
    };
    const states = joinSubscriptions(
      subscribeBrowseCategoryState(onState),
      subscribeAnyChannelProfileState(onState),
    );
    return () => states.remove();
  }, [read]);
  return null;
}
