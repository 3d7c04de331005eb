/*
 * Reads the shelf's data over GraphQL: the creators with a story, whether the viewer may create
 * one, and the state of a single channel's own story. Each hook skips its query until it is
 * enabled or has an id, and passes the query to `useFeedFact`, which repeats a failed one when a
 * feed has loaded. Where the host may have preloaded a response, it is handed to `useSeedQuery`
 * before the query runs.
 */
import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { ALLOWS_FAILED_ENTRIES, type DocumentType, graphql } from '#app/graphql';
import { useSeedQuery } from '../cold-start';
import { useFeedFact, useFeedSelector } from '../store';

const STORY_PREVIEWS_PRELOAD_LIMIT = 20;
/**
 * Shared by the seed and the query, which must agree on their variables to mean the same result.
 */
const PREVIEWS_VARIABLES = { input: { limit: STORY_PREVIEWS_PRELOAD_LIMIT, offset: 0 } };

const STORY_SHELF_PREVIEW_FRAGMENT = graphql(`
  fragment StoryShelfPreviewFragment on StoryPreview {
    id
    hasUnseenStory
    story {
      id
      creator {
        id
        login
        displayName
        profileImageURL(width: 70)
      }
    }
  }
`);

const STORY_SHELF_PREVIEWS_QUERY = graphql(`
  query StoryShelfPreviews($input: StoryPreviewsWithOrderInput!) {
    storyPreviewsWithOrder(input: $input) {
      previews {
        ...StoryShelfPreviewFragment
      }
      hasNextPage
      isFresh
    }
  }
`);

const STORIES_CREATION_ACCESS_QUERY = graphql(`
  query StoriesCreationAccess($userID: ID!) {
    storiesCreationAccess(userID: $userID) {
      eligibilities
    }
  }
`);

const SELF_STORY_SHELF_PREVIEW_QUERY = graphql(`
  query SelfStoryShelfPreview($channelID: ID!) {
    storyPreviewForChannel(channelID: $channelID) {
      id
      hasUnseenStory
      story {
        id
        creator {
          id
          profileImageURL(width: 70)
        }
      }
    }
    currentUser {
      id
      profileImageURL(width: 70)
    }
  }
`);

export type StoryPreview = DocumentType<typeof STORY_SHELF_PREVIEW_FRAGMENT>;
export type HaloState = 'none' | 'unseen' | 'seen';

/** The creators who have a story, unseen ones first, without those that the viewer has blocked. `seed` is the host's preloaded response. */
export function useStoryShelfPreviews(enabled: boolean, seed: unknown) {
  // The seed is the field's value alone, so it is wrapped under the field's name to have the shape
  // of a whole response.
  const seeded = enabled && seed ? { storyPreviewsWithOrder: seed as never } : null;
  useSeedQuery(STORY_SHELF_PREVIEWS_QUERY, PREVIEWS_VARIABLES, seeded);
  // With `notifyOnNetworkStatusChange` off, reading again doesn't turn `loading` back on, so a
  // list that is already shown stays as it is.
  const query = useQuery(STORY_SHELF_PREVIEWS_QUERY, {
    variables: PREVIEWS_VARIABLES,
    skip: !enabled,
    notifyOnNetworkStatusChange: false,
    context: ALLOWS_FAILED_ENTRIES,
  });
  const reread = useFeedFact(!enabled, query);
  const { data, loading } = query;
  const listed = data?.storyPreviewsWithOrder?.previews;
  const blocked = useFeedSelector(({ blockedUserIds }) => blockedUserIds);
  // The store replaces the set of blocked ids whenever it grows, so a new block filters the list
  // at once, without a request.
  const previews = useMemo<readonly StoryPreview[]>(() => {
    const all = (listed ?? []).filter(({ story }) => !blocked.has(story?.creator?.id ?? ''));
    // Both passes keep the service's order within their group: seen A, unseen B, seen C, unseen D
    // becomes B, D, A, C.
    return [...all.filter((one) => one.hasUnseenStory), ...all.filter((one) => !one.hasUnseenStory)];
  }, [listed, blocked]);
  return { previews, loading, reread };
}

export function useStoriesCreationAccess(userId: string | undefined, seed: unknown) {
  const variables = { userID: userId ?? '' };
  const seeded = userId && seed ? { storiesCreationAccess: seed as never } : null;
  useSeedQuery(STORIES_CREATION_ACCESS_QUERY, variables, seeded);
  // A cached answer shows at once, and the network is still asked, since access may have changed.
  const query = useQuery(STORIES_CREATION_ACCESS_QUERY, {
    variables,
    skip: !userId,
    fetchPolicy: 'cache-and-network',
  });
  // Called only for its effect of repeating a failed query; nothing here needs the returned
  // function.
  useFeedFact(!userId, query);
  const { data } = query;
  // False while the answer is missing, has failed or lists no eligibility.
  return { canCreateStories: !!data?.storiesCreationAccess?.eligibilities?.length };
}

/**
 * `channelId` should be the viewer's own channel, because the picture falls back to that of
 * `currentUser` when the story brings none.
 */
export function useSelfStoryShelfPreview(channelId: string | undefined) {
  const query = useQuery(SELF_STORY_SHELF_PREVIEW_QUERY, {
    variables: { channelID: channelId ?? '' },
    skip: !channelId,
  });
  const reread = useFeedFact(!channelId, query);
  const { data } = query;
  const { story, hasUnseenStory } = data?.storyPreviewForChannel ?? {};
  // Counts only if there is a story. Without one the halo is 'none', whatever `hasUnseenStory`
  // says.
  const ring: HaloState = hasUnseenStory ? 'unseen' : 'seen';
  return {
    haloState: story ? ring : ('none' as const),
    storyId: story?.id,
    storyCreatorId: story?.creator?.id,
    profileImageURL: story?.creator?.profileImageURL ?? data?.currentUser?.profileImageURL,
    reread,
  };
}
