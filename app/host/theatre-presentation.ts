import { createListeners, type Subscription } from '#app/platform';
import { findHostEvents } from './binding';
import { HOST_EVENTS, HOST_NAVIGATION_MODULE } from './events';
import { hostNavigation } from './navigation';
import { asRecord } from './payloads';
import type { HostEventSource } from './registry';

const PRESENTATIONS = ['fullScreen', 'miniPlayer', 'pictureInPicture'] as const;

/** How the host shows the theatre. */
export type TheatrePresentation = (typeof PRESENTATIONS)[number];

const asTheatrePresentation = (value: unknown): TheatrePresentation | undefined =>
  PRESENTATIONS.find((known) => known === value);

export interface TheatrePresentationStore {
  /** None until the host reports; the last value is kept while there are no subscribers. */
  getSnapshot(): TheatrePresentation | undefined;
  subscribe(listener: (presentation: TheatrePresentation) => void): Subscription;
  /** Keeps the host subscription alive for a reader that only takes snapshots. */
  retain(): Subscription;
}

/** A store of the theatre's presentation, subscribed to the host only while it has subscribers. */
export function createTheatrePresentationStore(source?: HostEventSource): TheatrePresentationStore {
  const listeners = createListeners<[TheatrePresentation]>();
  let snapshot: TheatrePresentation | undefined;
  let hostSubscription: Subscription | undefined;

  function listenToHost(): void {
    const events = source ?? findHostEvents(HOST_NAVIGATION_MODULE);
    if (hostSubscription || !events) return;
    hostSubscription = events.addListener(HOST_EVENTS.theatrePresentation, (payload) => {
      const next = asTheatrePresentation(asRecord(payload).presentation);
      if (!next || next === snapshot) return;
      snapshot = next;
      listeners.notify(next);
    });
    hostNavigation.requestTheatrePresentation();
  }

  const store: TheatrePresentationStore = {
    getSnapshot: () => snapshot,
    subscribe(listener) {
      const subscription = listeners.add(listener);
      listenToHost();
      return {
        remove() {
          subscription.remove();
          if (listeners.size > 0) return;
          hostSubscription?.remove();
          hostSubscription = undefined;
        },
      };
    },
    retain: () => store.subscribe(() => {}),
  };
  return store;
}

export const theatrePresentationStore = createTheatrePresentationStore();
