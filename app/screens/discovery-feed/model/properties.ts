/*
 * Turns feed items, and the place where they are shown, into flat property objects for analytics.
 * A display event joins two parts: buildItemDisplayProperties tells where in the feed the item
 * stands, and the builder for its kind tells what it is. buildItemDisplayEndProperties later takes
 * that joined object and derives the end event from it, so both events agree without reading the
 * item again. Apart from trackSubfeedChipImpression, which sends its event itself, the functions
 * only build and return values.
 */
import { type AnalyticsProperties, parseInteger } from '#app/platform';
import { type DualFormatArm, isStreamVertical } from '#app/player';
import type { Track } from '#app/telemetry';
import { getDisplayedAsset } from './displayed-asset';
import type { RecsExplanationSelection } from './explanation';
import type { FeedNodeOf } from './items-query';
import type { RecapCard } from './recap-card';
import type { FeedLocation } from './request';

/**
 * The analytics properties of feed items and the feed around them, built in one place so that names and
 * values agree. An omitted property differs from a null one.
 */

/** The chosen subfeed; none for the whole feed. */
export interface SubfeedContext {
  type: 'following' | 'category' | 'collection';
  /**
   * The category or collection. The following subfeed is recognised by its type alone and needs no
   * id.
   */
  id?: string;
  position?: number;
}

export const LIVE_FEED_WATCH_STREAK_ELEMENT = 'live_feed_active_streak';
export const FOLLOWING_TAB_WATCH_STREAK_ELEMENT = 'following_tab_active_streak';
/** The taps that take the viewer into the channel. */
export const WATCH_STREAK_NAVIGATING_SUBSECTIONS: ReadonlySet<string> = new Set([
  'watch_stream',
  'channel',
  'avatar',
  'tap_to_enter',
]);

/**
 * A category or collection without an id adds nothing, so its location reads like that of the
 * whole feed.
 */
function subfeedSuffix(subfeed: SubfeedContext | null | undefined): string {
  if (subfeed?.type === 'following') return '#following';
  return subfeed?.id ? `#${subfeed.type}_${subfeed.id}` : '';
}

/**
 * Joins the tab, the feed and the subfeed with number signs: CLIPS with category 7 gives
 * home#clips_feed#category_7. Free scrolling changes the name of the live feed only.
 */
export function buildLocation(
  location: FeedLocation,
  subfeed?: SubfeedContext | null,
  freeScroll = false,
): string {
  const live = freeScroll ? 'live_feed_free_scrolling' : 'live_feed';
  return `home#${location === 'LIVE' ? live : 'clips_feed'}${subfeedSuffix(subfeed)}`;
}

/**
 * The following subfeed has its own section in either feed, so it is tested before the location.
 */
export function buildSection(location: FeedLocation, subfeed?: SubfeedContext | null): string {
  if (subfeed?.type === 'following') return 'live_channels';
  return location === 'LIVE' ? 'live_feed' : 'clips_feed';
}

export interface ItemDisplayInput {
  feedLocation: FeedLocation;
  subfeedContext?: SubfeedContext | null;
  freeScroll?: boolean;
  itemSubsection?: string;
  feedSessionId?: string | null;
  feedFocusId: string;
  itemPosition: number;
  itemPositionOrganic: number;
  isFollowing?: boolean;
  itemTrackingId?: string;
  modelTrackingId?: string;
  requestId?: string;
  previousTrackingId?: string | null;
  discoverySurface?: string | null;
  recsExplanation?: RecsExplanationSelection | null;
}

export type ItemDisplayProperties = AnalyticsProperties;

/**
 * Without a selection there are no label properties at all. An unknown kind leaves out just the
 * kind, and the group is still sent.
 */
export const recsExplanationLabelProperties = (
  selection: RecsExplanationSelection | null | undefined,
): AnalyticsProperties =>
  selection
    ? {
        recommendation_label_group: selection.variant,
        ...(selection.kind !== 'unknown' && { recommendation_label_kind: selection.kind }),
        ...(selection.subject && { recommendation_label_content_id: selection.subject.id }),
      }
    : {};

/**
 * Leaves out undefined only. A null stays in as a value, which a plain truthiness test would lose.
 */
const optional = (name: string, value: unknown): AnalyticsProperties =>
  value === undefined ? {} : { [name]: value };

/**
 * The row is named after the subfeed's id, and is "all" at position 0 when there is no subfeed.
 * The ids passed through optional keep an empty string, whereas the previous tracking id and the
 * discovery surface are dropped when null or empty.
 */
export function buildItemDisplayProperties(input: ItemDisplayInput): ItemDisplayProperties {
  const { feedLocation, subfeedContext, previousTrackingId, discoverySurface } = input;
  return {
    item_page: buildLocation(feedLocation, subfeedContext, input.freeScroll),
    section: buildSection(feedLocation, subfeedContext),
    item_subsection: input.itemSubsection ?? 'feed',
    feed_session_id: input.feedSessionId,
    feed_focus_id: input.feedFocusId,
    item_position: input.itemPosition,
    item_position_organic: input.itemPositionOrganic,
    row_name: subfeedContext?.id || 'all',
    row_position: subfeedContext?.position ?? 0,
    ...optional('is_following', input.isFollowing),
    ...optional('item_tracking_id', input.itemTrackingId),
    ...optional('model_tracking_id', input.modelTrackingId),
    ...optional('request_id', input.requestId),
    ...(previousTrackingId && { previous_tracking_id: previousTrackingId }),
    ...(discoverySurface && { discovery_surface: discoverySurface }),
    ...recsExplanationLabelProperties(input.recsExplanation),
  };
}

/**
 * A missing self means that nothing is known about following, which differs from a self without a
 * follower: the first gives no property, the second gives false.
 */
type Owner = { self?: { follower?: { followedAt?: string | null } | null } | null } | null | undefined;

/** Whether the viewer follows the owner. Empty for viewers who can't follow. */
const followProperties = (owner: Owner): AnalyticsProperties =>
  owner?.self ? { is_following: owner.self.follower?.followedAt != null } : {};

/**
 * The same id goes out twice: as the string it is, and parsed as a number. An id of 12ab gives
 * category_id 12ab and game_id 12.
 */
const gameProperties = (game: { id: string; displayName?: string | null } | null | undefined) => ({
  category_id: game?.id ?? null,
  game_id: parseInteger(game?.id),
  category: game?.displayName ?? null,
});

export function buildStreamProperties(
  { content }: FeedNodeOf<'FeedStream'>,
  dualFormatArm: DualFormatArm,
): AnalyticsProperties {
  // A stream without content still gets the full set of properties, most of them null.
  const { width, height, broadcaster, freeformTags } = content ?? {};
  // An empty list counts as no tags, which makes both tag properties null. With tags, the names go
  // out as a JSON string, such as ["a"], and tag_set is the string [].
  const tags = freeformTags?.length ? freeformTags : null;
  return {
    is_live: true,
    content_type: 'live',
    guests_pushed_to_obs: 0,
    is_complete: false,
    channel_id: broadcaster?.id ?? null,
    broadcast_id: content?.id ?? null,
    title: broadcaster?.broadcastSettings?.title ?? null,
    ...gameProperties(content?.game),
    stream_ccu: content?.viewersCount ?? null,
    video_orientation: isStreamVertical(content ?? {}, dualFormatArm) ? 'vertical' : 'horizontal',
    aspect_ratio: width != null && height ? width / height : null,
    ...followProperties(broadcaster),
    is_participating_dj: broadcaster?.roles?.isParticipatingDJ ?? null,
    freeform_tag_set: tags && JSON.stringify(tags.map(({ name }) => name)),
    tag_set: tags && '[]',
  };
}

export function buildClipProperties({ content }: FeedNodeOf<'FeedClip'>): AnalyticsProperties {
  // Without content only these two properties are sent, unlike a stream, which fills the rest with
  // null.
  if (!content) return { is_live: false, content_type: 'clip' };
  // Reports the asset that a portrait screen would pick, so id, type and ratio describe the same
  // one.
  const asset = getDisplayedAsset(content.assets, 'portrait');
  const aspectRatio = asset?.aspectRatio ?? null;
  // The orientation follows from the ratio of width to height: 0.56 is vertical, and exactly 1
  // counts as horizontal. With no asset it is null, and the end event then leaves it out.
  return {
    is_live: false,
    content_type: 'clip',
    guests_pushed_to_obs: 0,
    is_complete: false,
    channel_id: content.broadcaster?.id ?? null,
    clip_slug: content.slug ?? null,
    title: content.title ?? null,
    ...gameProperties(content.game),
    is_clip_featured: content.isFeatured ?? null,
    clip_asset_id: asset?.id ?? null,
    aspect_ratio: aspectRatio,
    video_orientation: aspectRatio === null ? null : aspectRatio < 1 ? 'vertical' : 'horizontal',
    clip_asset_type: asset?.type?.toLowerCase() ?? null,
    ...followProperties(content.broadcaster),
  };
}

/**
 * The orientation is fixed, not measured. An undefined title is left out, while a null one is
 * sent.
 */
export function buildVodProperties({ content }: FeedNodeOf<'FeedVideo'>): AnalyticsProperties {
  return {
    is_live: false,
    content_type: 'vod',
    guests_pushed_to_obs: 0,
    is_complete: false,
    channel_id: content?.owner?.id ?? null,
    vod_id: parseInteger(content?.id),
    ...optional('title', content?.title),
    ...gameProperties(content?.game),
    video_orientation: 'horizontal',
    ...followProperties(content?.owner),
  };
}

export function buildRecapProperties(
  cards: readonly RecapCard[],
  selected?: RecapCard | null,
): AnalyticsProperties {
  // A tapped recap is reported by its own creator and clip, without the number of creators shown.
  if (selected) {
    return {
      content_type: 'recap',
      channel_id: selected.creatorId,
      clip_slug: selected.clipSlug ?? null,
    };
  }
  // Before a tap the first card's creator stands for the row. With no cards the channel is null
  // and the details read creators_shown:0.
  return {
    content_type: 'recap',
    channel_id: cards[0]?.creatorId ?? null,
    item_details: `creators_shown:${cards.length}`,
  };
}

/**
 * Values for properties that the end event must have. They replace null as well as undefined.
 */
const END_DEFAULTS = {
  category: '',
  channel_id: '',
  content_type: '',
  display_duration: 0,
  is_complete: false,
  is_following: false,
  is_live: false,
} as const;

/** The properties that the end event copies unchanged from the display event. */
const END_COPIED = [
  'aspect_ratio',
  'broadcast_id',
  'category_id',
  'clip_asset_id',
  'clip_asset_type',
  'clip_slug',
  'feed_focus_id',
  'feed_session_id',
  'freeform_tag_set',
  'is_clip_featured',
  'item_position',
  'model_tracking_id',
  'row_name',
  'row_position',
  'stream_ccu',
] as const;

/**
 * Only properties named in the lists or below reach the end event. Others, such as game_id and
 * section, are dropped, so a new display property has to be listed to appear here too.
 */
export function buildItemDisplayEndProperties(
  display: ItemDisplayProperties,
  endWith: string,
  endStatus: string,
  displayDuration: number,
): AnalyticsProperties {
  const properties: AnalyticsProperties = {};
  for (const [name, missing] of Object.entries(END_DEFAULTS)) properties[name] = display[name] ?? missing;
  // Has to come after the loop, which has just written the default of 0 under this name.
  properties.display_duration = displayDuration;
  for (const name of ['item_page', 'item_position_organic', 'item_subsection']) {
    properties[name] = display[name];
  }
  properties.item_tracking_id = display.item_tracking_id ?? '';
  properties.title = display.title ?? '';
  properties.end_with = endWith;
  properties.end_status = endStatus;
  for (const name of END_COPIED) {
    // Tests for undefined and not for null, so a null category_id is copied although a null
    // category has become an empty string.
    if (display[name] !== undefined) properties[name] = display[name];
  }
  if (display.video_orientation != null) properties.video_orientation = display.video_orientation;
  return properties;
}

/**
 * The speed is always reported as 2. Both durations pass through unconverted, so the caller has to
 * use the same unit for them.
 */
export const buildClipSpeedControlProperties = (
  speedControlDuration: number,
  clipDuration: number,
  about: { clipSlug: string; channelId: string; videoOrientation: string; screenName: string },
): AnalyticsProperties => ({
  video_speed: 2,
  speed_control_duration: speedControlDuration,
  clip_duration: clipDuration,
  clip_slug: about.clipSlug,
  channel_id: about.channelId,
  video_orientation: about.videoOrientation,
  screen_name: about.screenName,
});

export const buildFeedDataRequestProperties = (
  feedSessionId: string,
  requestId: string,
  itemPage: string,
): AnalyticsProperties => ({
  feed_session_id: feedSessionId,
  mdf_request_id: requestId,
  item_page: itemPage,
});

/**
 * Repeats the request's properties, so that a response can be matched to its request by the same
 * ids.
 */
export const buildFeedDataResponseProperties = (
  feedSessionId: string,
  requestId: string,
  itemPage: string,
  status: string,
): AnalyticsProperties => ({ ...buildFeedDataRequestProperties(feedSessionId, requestId, itemPage), status });

/**
 * Only the channel, the count and the element vary. The live feed's element is the default, so the
 * Following tab has to pass its own.
 */
export const buildWatchStreakImpression = (
  channelId: string,
  current: number,
  element: string = LIVE_FEED_WATCH_STREAK_ELEMENT,
): AnalyticsProperties => ({
  channel_id: channelId,
  watch_streak_current: current,
  watch_streak_next_milestone: null,
  watch_streak_sharable: false,
  watch_streak_element: element,
});

/**
 * Differs from the impression in two ways: it names the click, and it has no sharable property.
 */
export const buildWatchStreakInteraction = (
  channelId: string,
  current: number,
  element: string = LIVE_FEED_WATCH_STREAK_ELEMENT,
): AnalyticsProperties => ({
  channel_id: channelId,
  watch_streak_current: current,
  watch_streak_next_milestone: null,
  watch_streak_element: element,
  watch_streak_cta_action: 'click',
});

export interface SubfeedChipImpression {
  feedLocation: FeedLocation;
  subfeedId: string;
  subfeedName: string;
  /**
   * Counted from 0 among all chips.
   */
  position: number;
  categoryId?: string | null;
  isSelected: boolean;
}

export function buildSubfeedChipImpressionParams(
  subfeedId: string,
  chips: readonly { id: string; label: string; categoryId?: string | null }[],
  selectedId: string | null | undefined,
  feedLocation: FeedLocation,
): SubfeedChipImpression | undefined {
  const position = chips.findIndex(({ id }) => id === subfeedId);
  // An unknown id gives position -1, where the array holds nothing, so the check below catches it.
  const chip = chips[position];
  if (!chip) return undefined;
  return {
    feedLocation,
    subfeedId,
    subfeedName: chip.label,
    position,
    categoryId: chip.categoryId,
    // With no chip chosen, the first one counts as selected: it stands for the whole feed.
    isSelected: selectedId ? selectedId === chip.id : position === 0,
  };
}

export function trackSubfeedChipImpression(track: Track, chip: SubfeedChipImpression): void {
  // The location is that of the feed as a whole, without a suffix for the chip; the chip is told
  // by its own properties. A missing category goes out as null.
  track('subfeed_chip_impression', {
    location: buildLocation(chip.feedLocation),
    screen_name: 'home',
    subfeed_chip_name: chip.subfeedName,
    subfeed_chip_position: chip.position,
    subfeed_id: chip.subfeedId,
    category_id: chip.categoryId ?? null,
    subfeed_is_selected: chip.isSelected,
  });
}
