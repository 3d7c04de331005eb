/*
 * Builds what a card's follow button needs from three sources: the feed's shared follow memory,
 * the loaded channel and the player's tracking store. A changed state goes to the memory, which
 * re-renders the subscribed cards whose value changed, and to the player's store if it is on that
 * channel. Reporting the interaction is a separate callback, and event properties are put together
 * only when asked for.
 */
import { useSyncExternalStore } from 'react';
import { isFollowing as isFollowingUser } from '#app/follow';
import { buildPlayerTrackingProps, usePlayerTrackingStoreContextOrNull } from '#app/player';
import { buildFeedFollowEventProps, type FollowOptions } from '../../cards';
import { useFeedServices } from '../../context';
import {
  type ClipContent,
  type FeedEdge,
  type FeedNodeOf,
  nodeToInteractionItem,
  reportsFeedInteractions,
  type StreamContent,
  type VideoContent,
} from '../../model';

export const FEED_SCREEN_NAME = 'home';

/**
 * Keyed by the `__typename` of each node that `CardFollow` accepts, so a further kind of node
 * needs an entry here.
 */
const CONTENT_TYPES = { FeedStream: 'live', FeedVideo: 'vod', FeedClip: 'clip' };

/** The channel behind a live card or a past broadcast's card. */
export type CardChannel = NonNullable<StreamContent['broadcaster'] | VideoContent['owner']>;

export type FollowedChannel = CardChannel | NonNullable<ClipContent['broadcaster']>;

interface CardFollow {
  node: FeedNodeOf<'FeedStream' | 'FeedVideo' | 'FeedClip'>;
  edge: FeedEdge;
  channel: FollowedChannel;
  /** The control that follows, as analytics name it. */
  src?: string;
}

/** Ties `useFollow` to a card: the feed's shared follow state, its interactions and its event properties. */
export function useCardFollow({
  node,
  edge,
  channel,
  src,
}: CardFollow): FollowOptions & { isFollowing: boolean } {
  const { follows, reporter, tracking } = useFeedServices();
  const trackingStore = usePlayerTrackingStoreContextOrNull();
  const { id, login, displayName } = channel;
  // The memory wins over the loaded channel. With `??`, a remembered false stays false, and only a
  // channel without an entry falls back on the loaded data.
  const isFollowing = useSyncExternalStore(
    follows.subscribe,
    () => follows.get(id) ?? isFollowingUser(channel),
  );
  const name = displayName ?? login ?? '';
  const isLive = node.__typename === 'FeedStream';
  return {
    isFollowing,
    broadcasterId: id,
    channelDisplayName: name,
    displayName: name,
    onFollowState(next) {
      follows.set(id, next);
      // The player may be on another channel, whose follow state must not be overwritten.
      if (trackingStore?.get().channelID === id) trackingStore.set({ isFollowing: next });
    },
    onFollowChange(next) {
      // Kinds of node that take no part in feed interactions still update the follow state, but
      // report nothing.
      if (!reportsFeedInteractions(node)) return;
      const item = nodeToInteractionItem(node);
      if (next) reporter.reportFollow(item, id);
      else reporter.reportUnfollow(item, id);
    },
    // Being a function, this reads the tracking id, the button's visibility and the play session
    // at the time of the event, not of the render.
    getEventProperties: () =>
      buildFeedFollowEventProps(
        {
          channelId: id,
          src,
          isLive,
          contentType: CONTENT_TYPES[node.__typename],
          channelLogin: login,
          channelGame: node.content?.game?.displayName,
          partner: 'roles' in channel && channel.roles?.isPartner,
          primaryColorHex: 'primaryColorHex' in channel ? channel.primaryColorHex : null,
          screenName: FEED_SCREEN_NAME,
          itemTrackingId: tracking.getItemTrackingId(edge),
        },
        {
          ctaVisible: trackingStore?.get().followCTAVisible ?? false,
          playSessionId: buildPlayerTrackingProps(trackingStore?.get()).play_session_id as string | undefined,
        },
      ),
  };
}
