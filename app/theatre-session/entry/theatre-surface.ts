/*
 * Counts the theatres that fill the screen and notifies subscribers when the count leaves zero or
 * returns to it. The lifecycle hook takes one place in that count on mount, gives it up while its
 * theatre is docked or in picture-in-picture, and takes it again afterwards. The count is shared
 * by the whole module, so each acquired surface has to be released for it to reach zero.
 */
import { useEffect, useSyncExternalStore } from 'react';
import {
  hostEmitsTheatreRestoredToFullScreen,
  subscribeTheatreDock,
  subscribeTheatreRestoredToFullScreen,
} from '#app/host';
import {
  createListeners,
  joinSubscriptions,
  type Listeners,
  type Subscription,
  useLatestRef,
} from '#app/platform';
import { pictureInPicture } from '#app/player';

/** The number of full-screen theatres, by which the feed detects a return from one. */
let count = 0;
/**
 * Stays true after the last theatre closes; only the reset clears it.
 */
let everActive = false;
let listeners: Listeners = createListeners();

export const isTheatreSurfaceActive = (): boolean => count > 0;
export const hasTheatreSurfaceBeenActive = (): boolean => everActive;

export function subscribeTheatreSurface(listener: () => void): () => void {
  return listeners.add(listener).remove;
}

/** Registers a full-screen theatre. Returns an idempotent release function. */
export function acquireTheatreSurface(): () => void {
  everActive = true;
  count++;
  // Runs after the increment, so that a listener that reads the state sees the new one. A second
  // theatre changes nothing for subscribers.
  if (count === 1) listeners.notify();
  let isHeld = true;
  return () => {
    if (!isHeld) return;
    isHeld = false;
    count--;
    if (count === 0) listeners.notify();
  };
}

export function __resetTheatreSurfaceStore(): void {
  count = 0;
  everActive = false;
  // Replacing the object drops the earlier subscribers, which hear nothing from later changes.
  listeners = createListeners();
}

export const useTheatreSurfaceActive = (): boolean =>
  useSyncExternalStore(subscribeTheatreSurface, isTheatreSurfaceActive, isTheatreSurfaceActive);

/** Also calls the listener at once with the current state. */
function followPictureInPicture(listener: (isActive: boolean) => void): Subscription {
  // 'entering' already counts as small, so the surface is given up before the transition has
  // finished.
  const tell = () => listener(['active', 'entering'].includes(pictureInPicture.getState()));
  tell();
  return pictureInPicture.subscribe(tell);
}

export interface TheatreSurfaceLifecycleOptions {
  subscribeDock?(listener: (isDocked: boolean) => void): Subscription;
  subscribePictureInPicture?(listener: (isActive: boolean) => void): Subscription;
  subscribeRestored?(listener: () => void): Subscription;
  hostEmitsRestored?(): boolean;
  onFullScreenChange?(isFullScreen: boolean): void;
}

/** Holds a theatre surface while the theatre fills the screen: neither docked nor in picture-in-picture. */
export function useTheatreSurfaceLifecycle(options: TheatreSurfaceLifecycleOptions = {}): void {
  const latest = useLatestRef(options);
  useEffect(() => {
    const {
      subscribeDock = subscribeTheatreDock,
      subscribePictureInPicture = followPictureInPicture,
      subscribeRestored = subscribeTheatreRestoredToFullScreen,
      hostEmitsRestored = hostEmitsTheatreRestoredToFullScreen,
    } = latest.current;
    // If the host emits a restore event, wait for it before reacquiring.
    const reacquiresFreely = !hostEmitsRestored();
    let canReacquire = reacquiresFreely;
    // Acquired before subscribing, because picture-in-picture reports its state at once and shrink
    // needs something to release.
    let release: (() => void) | null = acquireTheatreSurface();
    const small = { docked: false, pictureInPicture: false };

    function shrink(): void {
      canReacquire = reacquiresFreely;
      if (!release) return;
      release();
      release = null;
      latest.current.onFullScreenChange?.(false);
    }

    function fill(): void {
      if (!canReacquire || small.docked || small.pictureInPicture) return;
      // Uses up the permission even if the surface is still held, so that one restore event can't
      // serve a later return.
      canReacquire = reacquiresFreely;
      if (release) return;
      release = acquireTheatreSurface();
      latest.current.onFullScreenChange?.(true);
    }

    const follow = (way: keyof typeof small) => (isSmall: boolean) => {
      // Ignores repeated reports, including the initial `false` from picture-in-picture.
      if (isSmall === small[way]) return;
      small[way] = isSmall;
      if (isSmall) shrink();
      else fill();
    };
    const subscription = joinSubscriptions(
      subscribeDock(follow('docked')),
      subscribePictureInPicture(follow('pictureInPicture')),
      subscribeRestored(() => {
        // If this comes while the theatre still counts as docked, fill stops early but the
        // permission stays, and the later undocking completes the return.
        canReacquire = true;
        fill();
      }),
    );
    return () => {
      // Unsubscribing comes first, so that no late event can acquire a surface after the last
      // release.
      subscription.remove();
      release?.();
    };
  }, [latest]);
}
