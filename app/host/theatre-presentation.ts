import { createListeners, noop, type Subscription } from '#app/platform';
import { findHostEvents, subscribeToHost } from './binding';
import { HOST_EVENTS, HOST_NAVIGATION_MODULE } from './events';
import { hostNavigation } from './navigation';
import { asTheatrePresentation, type TheatrePresentation } from './payloads';
import type { HostEventSource } from './registry';

export interface TheatrePresentationStore {
  /** The current presentation; undefined until the host reports one. Not updated while there are no subscribers. */
  getSnapshot(): TheatrePresentation | undefined;
  subscribe(listener: (presentation: TheatrePresentation) => void): Subscription;
  /** Keeps the host subscription alive for a reader that only takes snapshots. */
  retain(): Subscription;
}

/** A store of the theatre's presentation, subscribed to the host only while it has subscribers. */
export function createTheatrePresentationStore(source?: HostEventSource): TheatrePresentationStore {
  let snapshot: TheatrePresentation | undefined;
  const listeners = createListeners<[TheatrePresentation]>(() => {
    const events = source ?? findHostEvents(HOST_NAVIGATION_MODULE);
    if (!events) return undefined;
    const follow = ({ presentation }: { presentation: unknown }) => {
      const next = asTheatrePresentation(presentation);
      if (!next || next === snapshot) return;
      snapshot = next;
      listeners.notify(next);
    };
    const subscription = subscribeToHost(HOST_EVENTS.theatrePresentation, follow, events);
    hostNavigation.requestTheatrePresentation();
    return () => subscription.remove();
  });

  return {
    getSnapshot: () => snapshot,
    subscribe: listeners.add,
    retain: () => listeners.add(noop),
  };
}

export const theatrePresentationStore = createTheatrePresentationStore();
