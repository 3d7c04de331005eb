import { type AnalyticsClient, type AnalyticsPage, clock, getUniqueID } from '#app/platform';
import { buildPlayerTrackingProps, type DualFormatArm, type PlayerTrackingStore } from '#app/player';
import {
  buildItemDisplayEndProperties,
  buildItemDisplayProperties,
  buildWatchStreakImpression,
  buildWatchStreakInteraction,
  displayPropertiesOf,
  type FeedEdge,
  type FeedNode,
  getContentId,
  getRecsExplanationSelection,
  type ItemDisplayProperties,
  nodeToInteractionItem,
  type RecapCard,
  reportsFeedInteractions,
  type SubfeedContext,
  WATCH_STREAK_NAVIGATING_SUBSECTIONS,
} from '../model';
import type { FeedSession } from '../store';
import type { FeedInteractionReporter } from './reporter';

/** The feed's current state. Read when an event is built, so that a tap after a tab change reports the new tab. */
export interface FeedTrackingInputs {
  track?: AnalyticsClient['track'];
  getPage?: AnalyticsClient['getPage'];
  reporter?: FeedInteractionReporter;
  /** The session that the viewer sees; none for a tab that isn't a feed. */
  session?: FeedSession;
  /** None until the service has named the session. */
  feedSessionId?: string | null;
  subfeedContext?: SubfeedContext | null;
  freeScroll: boolean;
  isFollowingTab: boolean;
  activeIndex: number;
  feedVisible: boolean;
  /** Whether the feed is hidden because a channel was opened from it. */
  isLeavingForChannel?: boolean;
  feedFocusId: string;
  clipDiscoverySurface?: string;
  dualFormatArm: DualFormatArm;
  playerTracking?: PlayerTrackingStore | null;
  /** The kind of offer that the card of this channel shows. */
  getCommerceIndicator?(channelId: string): string | null;
  /** Called when a live channel is shown, for its commerce indicators. */
  onStreamDisplayed?(channelId: string, properties: ItemDisplayProperties, freeScroll: boolean): void;
  getWatchStreak?(edge: FeedEdge): number | null;
  /** Called when a channel opens, with what the theatre needs to know of the card that it was opened from. */
  handOverAttribution?(attribution: {
    channelLogin: string;
    itemTrackingId: string;
    game?: string;
    gameId?: string;
  }): void;
}

interface FeedItemDisplay {
  itemId: string;
  /** When the viewer came to the card, by the monotonic clock. */
  startedAt: number;
  /** The page on which they came to it. By the time they leave it, that may be another one. */
  page?: AnalyticsPage;
  displayProperties: ItemDisplayProperties;
  hasReportedStreak?: boolean;
}

const END_STATUS: Record<string, string> = {
  unable_to_load: 'Unable to get feed items',
  end_of_content: 'End of content in feed.',
};

const makerOf = (node: FeedNode | null | undefined) =>
  node?.__typename === 'FeedStream' || node?.__typename === 'FeedClip' ? node.content?.broadcaster : null;

const hasChannel = (
  properties: ItemDisplayProperties,
): properties is ItemDisplayProperties & { channel_id: string } => typeof properties.channel_id === 'string';

/** Reports what the viewer saw, for how long, and what they tapped. */
export function createFeedItemTracking(read: () => FeedTrackingInputs) {
  const trackingIds = new Map<string, string>();
  const reportedImpressions = new Set<string>();
  let lastImpression: string | null = null;
  /** The current display of a paged list. */
  let display: FeedItemDisplay | null = null;
  let isPlaying = true;
  /** The current displays of a free-scrolling list, by position. */
  const displays = new Map<number, FeedItemDisplay>();
  let visible: readonly number[] = [];
  let last: { key?: string; index?: number; location?: string } = {};
  let wasVisible: boolean | undefined;

  const edgeAt = (position: number): FeedEdge | undefined => read().session?.filteredEdges[position];

  function trackingIdOf({ id }: FeedEdge): string {
    const known = trackingIds.get(id) ?? getUniqueID();
    trackingIds.set(id, known);
    return known;
  }

  function propertiesOf(
    edge: FeedEdge | undefined,
    position: number,
    {
      itemSubsection,
      selected,
      feedFocusId,
    }: {
      itemSubsection?: string;
      selected?: RecapCard;
      feedFocusId?: string;
    } = {},
  ): ItemDisplayProperties | null {
    const inputs = read();
    const { session } = inputs;
    const node = edge?.node;
    const contentId = edge && getContentId(edge);
    const isClip = node?.__typename === 'FeedClip';
    // Only the clip that a link or a shelf opened reports the item that the viewer tapped.
    const isReferred = isClip && !!contentId && contentId === session?.injectedClipContentId;
    const { dualFormatArm } = inputs;
    const recapCards = session?.recapCards ?? [];
    const content = node
      ? displayPropertiesOf(node, { dualFormatArm, recapCards, selectedRecap: selected })
      : {};
    if (!content) return null;
    return {
      ...buildItemDisplayProperties({
        feedLocation: session?.feedLocation ?? 'UNKNOWN',
        subfeedContext: inputs.subfeedContext,
        freeScroll: inputs.freeScroll,
        itemSubsection,
        feedSessionId: inputs.feedSessionId,
        feedFocusId: feedFocusId ?? inputs.feedFocusId,
        itemPosition: position,
        itemPositionOrganic: position,
        itemTrackingId: edge && trackingIdOf(edge),
        modelTrackingId: edge?.id,
        requestId: contentId ? session?.requestIdByContentId.get(contentId) : undefined,
        previousTrackingId: isReferred ? session?.referralItemTrackingId : undefined,
        discoverySurface: isClip ? inputs.clipDiscoverySurface : undefined,
        recsExplanation:
          node?.__typename === 'FeedStream' ? getRecsExplanationSelection(edge?.explanation) : undefined,
      }),
      ...content,
    };
  }

  /** Reports a row as displayed, and records the start time. */
  function begin(position: number, feedFocusId?: string): FeedItemDisplay | null {
    const edge = edgeAt(position);
    const properties = edge?.node && propertiesOf(edge, position, { feedFocusId });
    if (!edge || !properties) return null;
    const { track, getPage, onStreamDisplayed, freeScroll } = read();
    track?.('item_display', properties);
    if (edge.node?.__typename === 'FeedStream' && hasChannel(properties)) {
      onStreamDisplayed?.(properties.channel_id, properties, freeScroll);
    }
    return {
      itemId: edge.id,
      startedAt: clock().monotonic(),
      page: getPage?.(),
      displayProperties: properties,
    };
  }

  function end(shown: FeedItemDisplay, endWith: string): void {
    const { displayProperties, startedAt, page } = shown;
    const endStatus =
      END_STATUS[String(displayProperties.item_subsection)] ?? (isPlaying ? 'playing' : 'paused');
    const duration = Math.round(clock().monotonic() - startedAt);
    read().track?.('item_display_end', {
      ...buildItemDisplayEndProperties(displayProperties, endWith, endStatus, duration),
      ...page,
    });
  }

  function beginPaged(position: number): void {
    if (!edgeAt(position)?.node || !read().feedVisible) return;
    isPlaying = true;
    display = begin(position);
  }

  function endPaged(endWith: string): void {
    if (display) end(display, endWith);
    display = null;
  }

  function beginFree(position: number): void {
    const edge = edgeAt(position);
    const open = displays.get(position);
    if (open) {
      if (open.itemId === edge?.id) return;
      // Another item has moved up to this place.
      endFree(position, 'out');
    }
    const shown = begin(position, getUniqueID());
    if (!shown) return;
    displays.set(position, shown);
    reportStreak(shown, position);
  }

  function reportStreak(shown: FeedItemDisplay, position: number): void {
    const { track, getWatchStreak } = read();
    const edge = edgeAt(position);
    const streak = edge?.id === shown.itemId && getWatchStreak?.(edge);
    if (!streak || shown.hasReportedStreak || !hasChannel(shown.displayProperties)) return;
    shown.hasReportedStreak = true;
    track?.(
      'watch_streak_impression',
      buildWatchStreakImpression(shown.displayProperties.channel_id, streak),
    );
  }

  function reportStreakClick(edge: FeedEdge): void {
    const { track, getWatchStreak } = read();
    const channelId = makerOf(edge.node)?.id;
    const streak = getWatchStreak?.(edge);
    if (!streak || !channelId) return;
    track?.('watch_streak_interaction', buildWatchStreakInteraction(channelId, streak));
  }

  function endFree(position: number, endWith: string): void {
    const shown = displays.get(position);
    if (shown) end(shown, endWith);
    displays.delete(position);
  }

  function endAll(endWith: string): void {
    endPaged(endWith);
    for (const position of [...displays.keys()]) endFree(position, endWith);
  }

  const impressionKeyOf = ({ id }: FeedEdge) => `${read().session?.key}:${read().feedSessionId}:${id}`;

  function impress(edge: FeedEdge): void {
    if (!edge.node) return;
    trackingIdOf(edge);
    read().reporter?.reportImpression(nodeToInteractionItem(edge.node));
  }

  function reportItemImpression(position: number): void {
    const edge = edgeAt(position);
    const { feedSessionId, feedVisible } = read();
    // A covered feed can change its active card, as when the phone turns. The return reports that card.
    if (!edge?.node || !feedSessionId || !feedVisible) return;
    const key = impressionKeyOf(edge);
    if (key === lastImpression) return;
    lastImpression = key;
    reportedImpressions.add(key);
    if (reportsFeedInteractions(edge.node)) impress(edge);
  }

  return {
    getItemTrackingId: trackingIdOf,
    reportItemImpression,

    /** The shown feed as analytics name it. */
    getPageContext() {
      const { item_page, row_name, row_position } = propertiesOf(undefined, 0) ?? {};
      return { location: String(item_page), rowName: String(row_name), rowPosition: Number(row_position) };
    },

    /** The properties that tie a player's events to the feed item at this row. */
    getFeedAttribution(position: number) {
      const { feedSessionId, feedFocusId } = read();
      const edge = edgeAt(position);
      const shown = displays.get(position)?.displayProperties ?? propertiesOf(edge, position);
      return {
        feed_session_id: feedSessionId,
        feed_focus_id: shown?.feed_focus_id ?? feedFocusId,
        item_tracking_id: edge && trackingIdOf(edge),
        item_position: position,
        row_position: shown?.row_position,
        row_name: shown?.row_name,
        ...(shown?.discovery_surface !== undefined && { discovery_surface: shown.discovery_surface }),
      };
    },

    /** Reports an impression for each row that the viewer has scrolled past quickly. */
    reportSkippedImpressions(from: number, to: number): void {
      const { feedSessionId, feedVisible } = read();
      if (!feedSessionId || !feedVisible) return;
      for (let position = Math.min(from, to) + 1; position < Math.max(from, to); position++) {
        const edge = edgeAt(position);
        if (!edge?.node || edge.node.__typename === 'FeedAd' || !reportsFeedInteractions(edge.node)) continue;
        const key = impressionKeyOf(edge);
        if (reportedImpressions.has(key)) continue;
        reportedImpressions.add(key);
        impress(edge);
      }
    },

    onVisibleIndexesChanged(positions: readonly number[]): void {
      const { freeScroll, feedVisible } = read();
      if (!freeScroll || positions.length === 0) return;
      visible = positions;
      // Displays begin once the feed is visible.
      if (!feedVisible) return;
      const top = Math.min(...positions);
      for (const position of [...displays.keys()]) {
        if (!positions.includes(position)) endFree(position, position < top ? 'swipe_up' : 'swipe_down');
      }
      for (const position of positions) beginFree(position);
    },

    /** Call this after a change of what the viewer sees: the tab, the subfeed, the rows or the active card. */
    onFeedChange(): void {
      const { session, isFollowingTab, activeIndex, freeScroll } = read();
      const key = isFollowingTab ? undefined : session?.key;
      const location = isFollowingTab ? undefined : session?.feedLocation;
      const before = last;
      last = { key: session?.key, index: activeIndex, location };
      if (!key) {
        endAll('out');
        return;
      }
      const hasOtherFeed = before.key !== undefined && before.key !== key;
      if (hasOtherFeed) endAll(before.location === location ? 'subfeed_change' : 'out');
      // A free-scrolling list reports its rows as they come into view.
      if (freeScroll) return;
      if (before.key === undefined || !display) {
        beginPaged(activeIndex);
      } else if (before.index !== activeIndex) {
        endPaged(activeIndex > (before.index ?? 0) ? 'swipe_up' : 'swipe_down');
        beginPaged(activeIndex);
      } else if (display.itemId !== edgeAt(activeIndex)?.id) {
        // A refresh or a removal has replaced the card at this position.
        endPaged('out');
        beginPaged(activeIndex);
      }
    },

    /** Call this when the feed closes. */
    end: (): void => endAll('out'),

    /** Call this when the streaks have changed: the first cards are usually on screen before they have loaded. */
    onWatchStreaksChange(): void {
      displays.forEach(reportStreak);
    },

    onVisibilityChange(): void {
      const { feedVisible, isFollowingTab, isLeavingForChannel, freeScroll, activeIndex } = read();
      const isChange = wasVisible !== feedVisible;
      wasVisible = feedVisible;
      if (!isChange || isFollowingTab) return;
      if (!feedVisible) {
        endAll(isLeavingForChannel ? 'channel_click' : 'out');
        lastImpression = null;
      } else if (freeScroll ? displays.size === 0 : !display) {
        reportItemImpression(activeIndex);
        if (freeScroll) for (const position of visible) beginFree(position);
        else beginPaged(activeIndex);
      }
    },

    trackItemClick(
      clickSubsection: string,
      {
        subsection = 'feed',
        itemPosition = read().activeIndex,
      }: { subsection?: string; itemPosition?: number } = {},
    ): void {
      const inputs = read();
      const edge = subsection === 'feed' ? edgeAt(itemPosition) : undefined;
      if (clickSubsection === 'pause') isPlaying = false;
      if (clickSubsection === 'resume') isPlaying = true;
      const open = inputs.freeScroll ? displays.get(itemPosition)?.displayProperties : undefined;
      const properties = propertiesOf(edge, itemPosition, {
        itemSubsection: subsection,
        feedFocusId: open?.feed_focus_id as string | undefined,
      });
      if (!properties) return;
      const { discovery_surface: _, ...shown } = properties;
      const player = itemPosition === inputs.activeIndex ? inputs.playerTracking?.get() : undefined;
      const { play_session_id } = buildPlayerTrackingProps(player);
      const channelId = makerOf(edge?.node)?.id;
      const indicator = (channelId && inputs.getCommerceIndicator?.(channelId)) || null;
      inputs.track?.('item_click', {
        ...shown,
        ...(play_session_id !== undefined && { play_session_id }),
        click_subsection: clickSubsection,
        has_commerce_indicator: indicator !== null,
        commerce_indicator_type: indicator,
      });
      if (inputs.freeScroll && edge && WATCH_STREAK_NAVIGATING_SUBSECTIONS.has(clickSubsection)) {
        reportStreakClick(edge);
      }
    },

    trackRecapStoryCardClick(itemPosition: number, card: RecapCard): void {
      const properties = propertiesOf(edgeAt(itemPosition), itemPosition, { selected: card });
      if (!properties) return;
      const { play_session_id } = buildPlayerTrackingProps(read().playerTracking?.get());
      read().track?.('item_click', {
        ...properties,
        ...(play_session_id !== undefined && { play_session_id }),
        click_subsection: 'recap_story_card',
        has_commerce_indicator: false,
      });
    },

    /** Call this when the active card opens its channel. */
    reportFeedNavigation(kind: 'livestream' | 'channel' = 'livestream'): void {
      const { activeIndex, reporter, handOverAttribution } = read();
      const edge = edgeAt(activeIndex);
      const node = edge?.node;
      if (!edge || (node?.__typename !== 'FeedStream' && node?.__typename !== 'FeedClip')) return;
      const item = nodeToInteractionItem(node);
      const { id, login } = makerOf(node) ?? {};
      if (id && kind === 'channel') reporter?.reportNavChannel(item, id);
      else if (id) reporter?.reportNavLivestream(item, id);
      reporter?.reportCompletion(item);
      if (!login) return;
      const game = node.__typename === 'FeedStream' ? node.content?.game : undefined;
      handOverAttribution?.({
        channelLogin: login,
        itemTrackingId: trackingIdOf(edge),
        ...(game && { game: game.displayName ?? undefined, gameId: game.id }),
      });
    },
  };
}

export type FeedItemTracking = ReturnType<typeof createFeedItemTracking>;
