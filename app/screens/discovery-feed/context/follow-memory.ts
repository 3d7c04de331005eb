import { createListeners } from '#app/platform';

/** Follow changes made in the feed, by channel id. The feed's edges are snapshots and don't show them. */
export interface FollowMemory {
  get(channelId: string): boolean | undefined;
  set(channelId: string, isFollowing: boolean): void;
  subscribe(listener: (channelId: string, isFollowing: boolean) => void): () => void;
  /** The channels whose follow state has been requested since the cards were hidden. */
  readonly requested: Set<string>;
}

export function createFollowMemory(): FollowMemory {
  const follows = new Map<string, boolean>();
  const listeners = createListeners<[channelId: string, isFollowing: boolean]>();
  return {
    requested: new Set(),
    get: (channelId) => follows.get(channelId),
    set(channelId, isFollowing) {
      follows.set(channelId, isFollowing);
      listeners.notify(channelId, isFollowing);
    },
    subscribe(listener) {
      const subscription = listeners.add(listener);
      return () => subscription.remove();
    },
  };
}
