/*
 * Joins the previews of other creators with the viewer's own story into one memoized result for
 * the shelf. Data preloaded by the shell is handed to the queries for previews and creation
 * access. When the host reports a closed stories viewer or a changed story, the previews and the
 * own story are read again; a story that was watched to the end is marked before that.
 */
import { useCallback, useEffect, useMemo } from 'react';
import { useCurrentUser } from '#app/graphql/viewer';
import { hostNavigation, subscribeStoriesViewerClosed, subscribeStoryMutations } from '#app/host';
import { useLatestRef, usePlatform, useViewerId } from '#app/platform';
import { markStoryWatched } from '#app/screens/shared/stories';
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
  displayName?: string | null;
  profileImageURL?: string | null;
  haloState: HaloState;
  storyId?: string;
  creatorId?: string;
}

export interface Stories {
  previews: readonly StoryPreview[];
  loading: boolean;
  /** Null for a viewer who has no story and can't post one: the host has the screen for that. */
  myStory: MyStory | null;
  refetch(): void;
}

/** What the stories shelf shows, kept current by the host's story events. */
export function useStories(enabled: boolean): Stories {
  const { session } = usePlatform();
  const shell = usePreloadedShell(session);
  const viewer = useCurrentUser(session.isLoggedIn);
  // Stays undefined while the shelf is disabled, even if the viewer is known.
  const channelId = enabled ? viewer?.id : undefined;
  const {
    previews,
    loading,
    reread: rereadPreviews,
  } = useStoryShelfPreviews(enabled, shell?.storyPreviewsWithOrder);
  const { canCreateStories } = useStoriesCreationAccess(channelId, shell?.storiesCreationAccess);
  // Permission alone isn't enough, since the composer is a screen of the host.
  const canCompose = canCreateStories && hostNavigation.canOpenStoriesComposer;
  const { reread: rereadOwn, ...own } = useSelfStoryShelfPreview(channelId);
  const refetch = useCallback(() => {
    rereadPreviews();
    rereadOwn();
  }, [rereadPreviews, rereadOwn]);
  const { haloState, storyId, storyCreatorId: creatorId } = own;
  // The subscriptions read current values through this ref. As dependencies of the effect, these
  // values would make it unsubscribe and subscribe again at each change.
  const latest = useLatestRef({ previews, storyId, creatorId, viewerId: useViewerId() });
  useEffect(() => {
    function refetchChanged(): void {
      rereadPreviews(true);
      rereadOwn(true);
    }
    const closes = subscribeStoriesViewerClosed(({ allStoriesViewed, channelId }) => {
      const { previews, storyId, creatorId, viewerId } = latest.current;
      const preview = previews.find(({ story }) => story?.creator?.id === channelId);
      // The viewer's own story is matched by its creator, others through the previews. A channel
      // found in neither gives undefined, so nothing is marked, but the data is still read again.
      const watchedId = channelId === creatorId ? storyId : preview?.story?.id;
      if (allStoriesViewed && watchedId) markStoryWatched(viewerId, watchedId);
      // The event names one creator, and the viewer may have watched others on the way.
      refetchChanged();
    });
    const mutations = subscribeStoryMutations(refetchChanged);
    return () => {
      closes.remove();
      mutations.remove();
    };
  }, [rereadPreviews, rereadOwn, latest]);

  // The picture that came with the own story wins, and the viewer's account fills in when there is
  // none.
  const profileImageURL = own.profileImageURL ?? viewer?.profileImageURL;
  const { login, displayName } = viewer ?? {};
  // Depends on single fields, because own is a new object at each render and would defeat the
  // memo. An existing story is enough for an item, even for a viewer who can't post: with
  // canCompose false and a storyId, the result isn't null.
  const myStory = useMemo(
    () =>
      canCompose || storyId
        ? { channelId, login, displayName, profileImageURL, haloState, storyId, creatorId }
        : null,
    [canCompose, channelId, login, displayName, profileImageURL, haloState, storyId, creatorId],
  );
  return useMemo(() => ({ previews, loading, myStory, refetch }), [previews, loading, myStory, refetch]);
}
