/*
 * Shapes the shelf's analytics events: opening and closing it, and the click and display of its
 * items. It keeps no state, and callers pass in the track function. Both item events use one
 * property builder, so a click and an impression of the same item carry the same identifiers and
 * can be matched.
 */
import type { AnalyticsClient } from '#app/platform';
import { UI_INTERACTION_EVENT } from '#app/telemetry';
import type { FeedTabKey } from '../model';
import type { ShelfReason } from './shelf-controller';

type Track = AnalyticsClient['track'];

const STORIES_SECTION = 'stories';
const SUB_SCREENS: Record<FeedTabKey, string> = { following: '', live: 'live_feed', clips: 'live_clips' };

/**
 * Fixes the item name once and leaves the reason and the tab to each call, so opening and closing
 * differ in nothing but that name.
 */
const shelfEvent = (itemName: string) => (track: Track, interaction: ShelfReason, tab: FeedTabKey) =>
  track(UI_INTERACTION_EVENT, {
    interaction,
    screen_name: 'home',
    item_name: itemName,
    sub_screen: SUB_SCREENS[tab],
  });

export const trackStoriesShelfOpen = shelfEvent('stories_shelf');
export const trackStoriesShelfClose = shelfEvent('close_stories_shelf');

export interface StoryTrackingItem {
  storyId: string;
  channelId: string;
  /**
   * Counts from 0 over the whole shelf, the viewer's own item included.
   */
  itemPosition: number;
  itemSubsection: string;
  itemDetails: string;
}

/**
 * Spreading a falsy subsection adds no key, so impressions have no click_subsection at all.
 */
const buildStoriesCardProperties = (item: StoryTrackingItem, itemPage: string, clickSubsection?: string) => ({
  section: STORIES_SECTION,
  row_name: STORIES_SECTION,
  content_type: STORIES_SECTION,
  row_position: 0,
  channel_id: item.channelId,
  item_position: item.itemPosition,
  item_tracking_id: item.storyId,
  item_subsection: item.itemSubsection,
  item_details: item.itemDetails,
  item_page: itemPage,
  ...(clickSubsection && { click_subsection: clickSubsection }),
});

export const trackStoryClick = (
  track: Track,
  item: StoryTrackingItem,
  itemPage: string,
  clickSubsection?: string,
) => track('item_click', buildStoriesCardProperties(item, itemPage, clickSubsection));

export const trackStoryImpression = (track: Track, item: StoryTrackingItem, itemPage: string) =>
  track('item_display', buildStoriesCardProperties(item, itemPage));
