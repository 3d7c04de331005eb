import { createListeners, noop, type Subscription } from '#app/platform';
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
    const subscription = events.addListener(HOST_EVENTS.theatrePresentation, (payload) => {
      const next = asTheatrePresentation(asRecord(payload).presentation);
      if (!next || next === snapshot) return;
      snapshot = next;
      listeners.notify(next);
    });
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
