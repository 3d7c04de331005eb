/*
 * Opens whatever a viewer taps in the feed: channels, profiles, directories, videos and stories.
 * The host gets the first chance at stories; if it declines, they open in the app's own viewer,
 * while profiles, categories, tags and videos have no such fallback and only log a warning.
 * Channels go through openTheatre, labelled with the origin that getOrigin gives at the moment of
 * the tap. The previews are likewise read from their ref at that moment, so one navigation object
 * stays usable while tabs and data change.
 */
import { type RefObject, useCallback, useMemo } from 'react';
import { hostNavigation, type LiveChannelFacts } from '#app/host';
import type { AppNavigation } from '#app/navigation';
import { openTheatre } from '#app/theatre-session/entry';
import { FEED_TAB_INDEX, feedNavMedium, type RecapCard } from '../model';

/** The names under which the Following page reports. */
export const FOLLOWING_MEDIUM = 'following';
export const FOLLOWING_PAGE = 'following_tab';

/** Where a navigation comes from. */
export interface FeedNavOrigin {
  medium?: string;
  content?: string;
  isVerticalFeed: boolean;
}

/**
 * The returned function reads both refs when it is called, not when it is rendered. It therefore
 * keeps its identity across tab changes and still reports the current tab.
 */
export const useFeedNavOrigin = (
  tabIndexRef: RefObject<number>,
  locationRef: RefObject<string>,
): (() => FeedNavOrigin) =>
  useCallback(() => {
    if (tabIndexRef.current === FEED_TAB_INDEX.following) {
      return { medium: FOLLOWING_MEDIUM, content: FOLLOWING_PAGE, isVerticalFeed: false };
    }
    const content = locationRef.current;
    // For "home#clips_feed" the medium is "home" and the content is the whole string.
    return { medium: feedNavMedium(content), content, isVerticalFeed: true };
  }, [tabIndexRef, locationRef]);

interface StoryCreator {
  id: string;
  login?: string | null;
  displayName?: string | null;
  profileImageURL?: string | null;
}

interface StoryPreviewEntry {
  id: string;
  story?: { id: string; creator?: StoryCreator | null } | null;
}

export type NavigationKind = 'livestream' | 'channel';

export interface FeedNavigation {
  /** Returns whether the host opens the channel. Its theatre is then a surface of its own. */
  openChannel(login: string, kind: NavigationKind, facts: LiveChannelFacts): boolean;
  openProfile(login: string): void;
  openCategory(category: string): void;
  openTag(tag: string): void;
  openVod(videoId: string): void;
  openStories(previewId: string): void;
  openRecapStory(cards: readonly RecapCard[], index: number): void;
  openMyStory(): void;
  openMyStoryView(creator: StoryCreator, storyId: string): void;
}

/**
 * Shared by the factory and the hook, so that their parameters can't drift apart.
 */
type FeedNavigationArguments = [
  navigator: Pick<AppNavigation, 'navigate'>,
  /** Called for channels opened from the Live and Clips tabs. */
  reportFeedNavigation: (kind?: NavigationKind) => void,
  storyPreviewsRef: RefObject<readonly StoryPreviewEntry[] | null> | null,
  getOrigin: () => FeedNavOrigin,
];

const warn = (what: string, id: string, missing: string) =>
  console.warn(`[DiscoveryFeed] ${what} requested (${id}) but no host ${missing} is available.`);

export function createFeedNavigation(
  ...[navigator, reportFeedNavigation, storyPreviewsRef, getOrigin]: FeedNavigationArguments
): FeedNavigation {
  return {
    openChannel(channelLogin, kind, facts) {
      const { medium, content, isVerticalFeed } = getOrigin();
      // Comes before the opening and doesn't depend on its result, so a channel that the host
      // takes over is reported as well.
      if (isVerticalFeed) reportFeedNavigation(kind);
      // The origin is spread last, so its medium and content win over fields of the same name in
      // the facts.
      return openTheatre(navigator, channelLogin, { ...facts, medium, content });
    },

    openProfile(login) {
      if (!hostNavigation.openChannelProfile(login)) warn('Channel-page', login, 'profile route');
    },
    openCategory(category) {
      if (!hostNavigation.openCategory(category)) warn('Category directory', category, 'category route');
    },
    openTag(tag) {
      if (!hostNavigation.openTag(tag)) warn('Tag directory', tag, 'directory route');
    },
    openVod(videoId) {
      if (!hostNavigation.openVod(videoId)) warn('Watch-VOD', videoId, 'VOD route');
    },

    openStories(previewId) {
      const previews = storyPreviewsRef?.current ?? [];
      const tapped = previews.find(({ id }) => id === previewId)?.story;
      // The host is asked for the tapped story itself, which takes both its creator and its id.
      // Without a creator, the host is skipped.
      if (tapped?.creator && hostNavigation.openStories(tapped.creator.id, tapped.id)) return;
      // Previews without a creator are dropped, so places in this list can differ from those in
      // the previews. That is why the index is looked up again below.
      const creators = previews.flatMap(({ story }) => {
        if (!story?.creator) return [];
        const { id, login, displayName, profileImageURL } = story.creator;
        return { id, login, displayName, profileImageURL };
      });
      if (creators.length === 0) return;
      // Finds the creator's first entry, even if a later preview of the same creator was tapped.
      // If nothing matches, the -1 becomes 0 and the viewer starts at the beginning.
      const index = creators.findIndex(({ id }) => id === tapped?.creator?.id);
      navigator.navigate('StoriesViewer', { creators, initialIndex: Math.max(0, index) });
    },

    openRecapStory(cards, index) {
      const card = cards[index];
      // An index outside the list opens nothing.
      if (!card) return;
      const { creatorId, storyId } = card;
      // The plain story route is tried only after the host has declined the recap route.
      if (
        hostNavigation.openRecapStory(creatorId, storyId) ||
        hostNavigation.openStories(creatorId, storyId)
      ) {
        return;
      }
      // Rotates the row so that the tapped card leads and the earlier ones follow at the end. With
      // five cards and index 3, the order is 3, 4, 0, 1, 2, which is why the initial index is 0.
      const creators = [...cards.slice(index), ...cards.slice(0, index)].map((other) => ({
        id: other.creatorId,
        login: other.creatorLogin,
        displayName: other.creatorDisplayName,
        profileImageURL: other.creatorAvatarUrl,
      }));
      navigator.navigate('StoriesViewer', { creators, initialIndex: 0 });
    },

    openMyStory: () => hostNavigation.openStoriesComposer(),
    openMyStoryView(creator, storyId) {
      if (hostNavigation.openStories(creator.id, storyId)) return;
      // The story's id goes to the host only; the app's own viewer is given just the creator.
      navigator.navigate('StoriesViewer', { creators: [creator], initialIndex: 0 });
    },
  };
}

/**
 * Keeps one navigation object for as long as all four arguments keep their identity. A callback
 * created anew on each render would defeat this.
 */
export const useFeedNavigation = (
  ...[navigator, reportFeedNavigation, storyPreviewsRef, getOrigin]: FeedNavigationArguments
): FeedNavigation =>
  useMemo(
    () => createFeedNavigation(navigator, reportFeedNavigation, storyPreviewsRef, getOrigin),
    [navigator, reportFeedNavigation, storyPreviewsRef, getOrigin],
  );
