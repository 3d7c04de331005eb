import { useQuery } from '@apollo/client/react';
import { useEffect } from 'react';
import { Image } from 'react-native';
import { graphql } from '#app/graphql';
import { noop } from '#app/platform';

const CREATOR_STORY_QUERY = graphql(`
  query CreatorStory($channelID: ID!) {
    storyPreviewForChannel(channelID: $channelID) {
      id
      story {
        id
        createdAt
        segments {
          id
          imageURL
          durationMs
        }
      }
    }
  }
`);

/** A creator's current story. Without segments once loaded, it failed or is gone. */
export function useCreatorStory(creatorId: string | undefined) {
  const { data, loading, error, refetch } = useQuery(CREATOR_STORY_QUERY, {
    variables: { channelID: creatorId ?? '' },
    skip: !creatorId,
    // A story that was replaced meanwhile must not be shown from the cache.
    fetchPolicy: 'network-only',
  });
  const story = data?.storyPreviewForChannel?.story;
  return {
    id: story?.id,
    segments: story?.segments ?? [],
    createdAt: story?.createdAt,
    loading,
    hasFailed: !!error,
    retry: () => void refetch().catch(noop),
  };
}

export function usePrefetchImage(url: string | undefined): void {
  useEffect(() => {
    if (url) Image.prefetch(url).catch(noop);
  }, [url]);
}
