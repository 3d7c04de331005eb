/*
 * Turns the stories data into the items that the shelf draws, tracks and opens. The set of watched
 * ids is laid over the ring states that came with the data, so a ring can turn to seen without
 * waiting for the data to be read again. The list is memoized because the shelf registers its
 * impressions anew whenever the list's identity changes.
 */
import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { useWatchedStories } from '#app/screens/shared/stories';
import { useFeedServices } from '../context';
import type { StoryItemLook } from './story-item';
import type { StoryTrackingItem } from './tracking';
import type { Stories } from './use-stories';

const messages = defineMessages({
  mine: { id: 'Stories.mine', defaultMessage: 'Your story' },
  create: { id: 'Stories.create', defaultMessage: 'Your story: post one' },
  seen: { id: 'Stories.seen', defaultMessage: 'Story of {name}' },
  unseen: { id: 'Stories.unseen', defaultMessage: 'New story of {name}' },
});

const ITEM_DETAILS = 'default_stories';

interface ShelfEntry {
  /**
   * Identifies the item both to React and to the impression tracker, so it must be unique within
   * the shelf.
   */
  key: string;
  look: StoryItemLook;
  tracked: StoryTrackingItem;
  open(): void;
}

/** The shelf's items: the viewer's own, then each creator's. */
export function useShelfEntries(stories: Stories): readonly ShelfEntry[] {
  const { previews, myStory } = stories;
  const watchedStoryIds = useWatchedStories();
  const { formatMessage } = useIntl();
  const { navigation } = useFeedServices();
  return useMemo(() => {
    const entries: ShelfEntry[] = [];
    // Must be called before its entry is pushed, because the current length becomes the position.
    // As an argument of push it is evaluated first, so the first item gets 0.
    const trackedAs = (itemSubsection: string, storyId = '', channelId = '') => ({
      storyId,
      channelId,
      itemPosition: entries.length,
      itemSubsection,
      itemDetails: ITEM_DETAILS,
    });

    if (myStory) {
      const { channelId, login, displayName, profileImageURL: image, storyId, creatorId } = myStory;
      const haloState = watchedStoryIds.has(storyId ?? '') ? 'seen' : myStory.haloState;
      // Viewing needs a ring, a story id and a creator id. The spoken label, the tracked story and
      // the action all follow this one value, so they can't disagree; if a part is absent, the
      // item invites the viewer to post.
      const canView = haloState !== 'none' && storyId && creatorId;
      const label = formatMessage(messages.mine);
      const accessibilityLabel = canView ? label : formatMessage(messages.create);
      entries.push({
        key: 'mine',
        look: { label, accessibilityLabel, login, image, haloState, testID: 'my-story' },
        tracked: trackedAs('my_stories', canView ? storyId : '', channelId),
        open: canView
          ? () =>
              navigation.openMyStoryView(
                { id: creatorId, login, displayName, profileImageURL: image },
                storyId,
              )
          : navigation.openMyStory,
      });
    }

    for (const { id, story, hasUnseenStory } of previews) {
      // A skipped preview takes up no position: after the viewer's own item and one skipped
      // preview, the next creator is at 1.
      if (!story?.creator) continue;
      const { id: creatorId, login, displayName, profileImageURL: image } = story.creator;
      const label = displayName ?? login ?? '';
      // Either source is enough to count as seen, so older data can't turn a watched story back to
      // unseen.
      const isSeen = !hasUnseenStory || watchedStoryIds.has(story.id);
      const haloState = isSeen ? 'seen' : 'unseen';
      // The state doubles as the message key, so the two names must change together.
      const accessibilityLabel = formatMessage(messages[haloState], { name: label });
      entries.push({
        key: id,
        look: { label, accessibilityLabel, login, image, haloState, testID: `story-${login}` },
        tracked: trackedAs('followed_stories', story.id, creatorId),
        // Takes the preview's id, not that of the story or the creator.
        open: () => navigation.openStories(id),
      });
    }
    return entries;
  }, [previews, myStory, watchedStoryIds, navigation, formatMessage]);
}
