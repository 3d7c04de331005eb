import { useCallback, useEffect, useMemo, useState } from 'react';
import { useCurrentUser } from '#app/graphql/viewer';
import { subscribeStoriesViewerClosed, subscribeStoryMutations } from '#app/host';
import { usePlatform } from '#app/platform';
import { useWatchedStories } from '#app/screens/shared/stories';
import { usePreloadedShell } from '../cold-start';
import {
  type HaloState,
  type StoryPreview,
  useSelfStoryShelfPreview,
  useStoriesCreationAccess,
  useStoryShelfPreviews,
} from './queries';

export interface MyStory {
  channelId?: string;
  login?: string | null;
  profileImageURL?: string | null;
  haloState: HaloState;
  storyId?: string;
  creatorId?: string;
}

export interface Stories {
  previews: readonly StoryPreview[];
  loading: boolean;
  /** Null for a viewer who has no story and may not post one. */
  myStory: MyStory | null;
  /** Creators whose stories the viewer has finished in the host's viewer since the feed mounted. */
  viewedCreatorIds: ReadonlySet<string>;
  /** The stories that the viewer has watched to the end in the app's own viewer. */
  watchedStoryIds: ReadonlySet<string>;
  refetch(): void;
}

/** What the stories shelf shows, kept current by the host's story events. */
export function useStories(enabled: boolean): Stories {
  const { session } = usePlatform();
  const shell = usePreloadedShell(session);
  const viewer = useCurrentUser(session.isLoggedIn);
  const channelId = enabled ? viewer?.id : undefined;
  const {
    previews,
    loading,
    reread: rereadPreviews,
  } = useStoryShelfPreviews(enabled, shell?.storyPreviewsWithOrder);
  const { canCreateStories } = useStoriesCreationAccess(channelId, shell?.storiesCreationAccess);
  const { reread: rereadOwn, ...own } = useSelfStoryShelfPreview(channelId);
  const refetch = useCallback(() => {
    rereadPreviews();
    rereadOwn();
  }, [rereadPreviews, rereadOwn]);
  const [viewedCreatorIds, setViewed] = useState<ReadonlySet<string>>(() => new Set());
  useEffect(() => {
    const closes = subscribeStoriesViewerClosed(({ allStoriesViewed, channelId }) => {
      if (allStoriesViewed && channelId) setViewed((before) => new Set([...before, channelId]));
    });
    const mutations = subscribeStoryMutations(refetch);
    return () => {
      closes.remove();
      mutations.remove();
    };
  }, [refetch]);

  const { storyId, storyCreatorId: creatorId } = own;
  const watchedStoryIds = useWatchedStories();
  const isSeen = viewedCreatorIds.has(creatorId ?? '') || watchedStoryIds.has(storyId ?? '');
  const haloState = isSeen ? 'seen' : own.haloState;
  const profileImageURL = own.profileImageURL ?? viewer?.profileImageURL;
  const login = viewer?.login;
  const myStory = useMemo(
    () =>
      canCreateStories || storyId
        ? { channelId, login, profileImageURL, haloState, storyId, creatorId }
        : null,
    [canCreateStories, channelId, login, profileImageURL, haloState, storyId, creatorId],
  );
  return useMemo(
    () => ({ previews, loading, myStory, viewedCreatorIds, watchedStoryIds, refetch }),
    [previews, loading, myStory, viewedCreatorIds, watchedStoryIds, refetch],
  );
}
