import { useSyncExternalStore } from 'react';
import { createListeners } from '../listeners';

/** Who watches: null when nobody is signed in, undefined while the service hasn't named a signed-in viewer yet. */
export type ViewerId = string | null | undefined;

export interface ViewerIdentity {
  readonly userId?: string;
  readonly login?: string;
}

const NOBODY: ViewerIdentity = Object.freeze({ userId: undefined, login: undefined });

let identity = NOBODY;
let hasNimbo = false;
const leaveListeners = createListeners();
const nameListeners = createListeners();
/** How many viewers have left. */
let departures = 0;

/** The viewer's identity, for code outside React. Empty until loaded, and after a logout. */
export const getViewerIdentity = (): ViewerIdentity => identity;

/** Returns a function that tells whether the viewer is still the same, for a response that arrives late. */
export function rememberViewer(): () => boolean {
  const before = departures;
  return () => departures === before;
}

function replaceViewer(next: ViewerIdentity): void {
  identity = next;
  departures++;
  leaveListeners.notify();
}

export function setViewerIdentity({ userId, login }: ViewerIdentity): void {
  const next = userId || login ? Object.freeze({ userId, login }) : NOBODY;
  if (identity.userId && identity.userId !== userId) replaceViewer(next);
  else identity = next;
  if (userId) nameListeners.notify();
}

/** Resolves when the service next names a viewer. */
export const whenViewerNamed = (): Promise<void> =>
  new Promise((resolve) => {
    const subscription = nameListeners.add(() => {
      subscription.remove();
      resolve();
    });
  });

/**
 * Runs what stores something for the viewer, at once or when the service names them. It never runs for one who leaves before.
 * `viewerId` is what `useViewerId` returns.
 */
export function onceNamed(viewerId: ViewerId, run: (viewerId: string | null) => void): void {
  // The name can have come since the caller has rendered.
  const known = viewerId === undefined ? identity.userId : viewerId;
  if (known !== undefined) {
    run(known);
    return;
  }
  const isSameViewer = rememberViewer();
  void whenViewerNamed().then(() => {
    const { userId } = identity;
    if (userId && isSameViewer()) run(userId);
  });
}

/** Ends the login of a viewer whom the service hasn't named yet, and who may have begun something all the same. */
export const endUnnamedViewer = (): void => replaceViewer(NOBODY);

/**
 * Calls the listener whenever a signed-in viewer logs out or is replaced, named or not. For module-level stores: the
 * viewer can change while none of their screens is mounted.
 */
export const onViewerLeave = leaveListeners.add;

const subscribe = (onChange: () => void) => {
  const subscription = onViewerLeave(onChange);
  return () => subscription.remove();
};

/**
 * Another number for each viewer, which stays the same while the service names them: a key for state that must end with
 * its viewer.
 */
export const useViewerVisit = (): number => useSyncExternalStore(subscribe, () => departures);

export function __resetViewerIdentity(): void {
  identity = NOBODY;
}

export const getViewerHasNimbo = (): boolean => hasNimbo;

export function setViewerHasNimbo(value: boolean): void {
  hasNimbo = value;
}

export function __resetViewerEntitlements(): void {
  hasNimbo = false;
}
