import { useEffect, useId } from 'react';
import { create } from 'zustand';
import {
  hostVisibility,
  subscribeActivityState,
  subscribeTheatreDock,
  subscribeTheatreMinimizeOutcome,
  subscribeTheatreRestoredToFullScreen,
} from '#app/host';
import type { RouteName } from '#app/navigation';
import { joinSubscriptions, type Subscription } from '#app/platform';

/** The mounted surfaces, bottom first. */
const useSurfaces = create<{ ids: readonly string[] }>(() => ({ ids: [] }));

const rearrange = (id: string, place: (others: string[]) => string[]) =>
  useSurfaces.setState(({ ids }) => ({ ids: place(ids.filter((other) => other !== id)) }));

type FollowVisibility = (listener: (isShown: boolean) => void) => Subscription;

/** The surfaces that the host hides and shows again without unmounting them. */
const VISIBILITY: Partial<Record<RouteName, FollowVisibility>> = {
  DiscoveryFeed: (listener) => ({ remove: hostVisibility.subscribe(listener) }),
  Activity: (listener) => subscribeActivityState(({ visible }) => listener(visible)),
  Theatre: (listener) =>
    joinSubscriptions(
      subscribeTheatreDock((isDocked) => listener(!isDocked)),
      subscribeTheatreMinimizeOutcome(({ outcome }) => listener(outcome !== 'completed')),
      subscribeTheatreRestoredToFullScreen(() => listener(true)),
    ),
};

/**
 * Whether this surface is the one that mounted or came into view last. True for exactly one mounted caller. `surface`
 * is the route that an embedded surface starts on; none for the standalone app.
 */
export function useIsTopSurface(surface: RouteName | undefined): boolean {
  const id = useId();
  useEffect(() => {
    const move = (isShown: boolean) =>
      rearrange(id, (others) => (isShown ? [...others, id] : [id, ...others]));
    move(true);
    const subscription = surface && VISIBILITY[surface]?.(move);
    return () => {
      subscription?.remove();
      rearrange(id, (others) => others);
    };
  }, [id, surface]);
  return useSurfaces(({ ids }) => ids.at(-1) === id);
}
