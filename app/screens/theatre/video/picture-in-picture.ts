import { useCallback, useEffect, useRef } from 'react';
import {
  hostNavigation,
  type TheatreMinimizeContent,
  type TheatrePresentation,
  type TheatrePresentationStore,
  theatrePresentationStore,
} from '#app/host';
import { clock, keyboard, useControllerState, useLatestRef } from '#app/platform';
import { pictureInPicture as appPictureInPicture } from '#app/player';

/** Lets the system open its small window at once, from the next frame on. Gives the way to call it off. */
function primeOnNextFrame(controller: { prime(): void }): () => void {
  const frame = clock().requestFrame(() => controller.prime());
  return () => clock().cancelFrame(frame);
}

interface ReclaimOptions {
  isCompactPlayer: boolean;
  canWarmOsPip: boolean;
  /** Tells the host's one player that it belongs to this theatre. */
  reassert(): void;
  pictureInPicture?: { prime(): void };
}

/** When the small player grows into the theatre again, the theatre's view plays on. */
export function useReclaimPipLeaseOnExpand(options: ReclaimOptions): void {
  const { isCompactPlayer } = options;
  const latest = useLatestRef(options);
  const wasCompact = useRef(isCompactPlayer);
  useEffect(() => {
    const hasExpanded = wasCompact.current && !isCompactPlayer;
    wasCompact.current = isCompactPlayer;
    if (!hasExpanded) return;
    const { reassert, canWarmOsPip, pictureInPicture = appPictureInPicture } = latest.current;
    reassert();
    return canWarmOsPip ? primeOnNextFrame(pictureInPicture) : undefined;
  }, [isCompactPlayer, latest]);
}

interface ArmOptions {
  isTheatreDocked: boolean;
  canPrime: boolean;
  isPipActive: boolean;
  reassert(): void;
}

/** A docked theatre that plays goes on in the system's window when the viewer leaves the app. */
export function useArmOsPipWhileDocked({
  isTheatreDocked,
  canPrime,
  isPipActive,
  reassert,
}: ArmOptions): void {
  const latestReassert = useLatestRef(reassert);
  const isArmed = useRef(false);
  useEffect(() => {
    isArmed.current = isTheatreDocked && !isPipActive && canPrime;
    if (!isTheatreDocked || isPipActive) return;
    if (!canPrime) return appPictureInPicture.disableAutoEnter();
    latestReassert.current();
    return primeOnNextFrame(appPictureInPicture);
  }, [isTheatreDocked, canPrime, isPipActive, latestReassert]);
  useEffect(
    () => () => {
      if (isArmed.current) appPictureInPicture.disableAutoEnter();
      isArmed.current = false;
    },
    [],
  );
}

/** Minimises into the host's small player, else by `fallback`. Answers whether the host did it. */
export function useMinimizeTheatreRouting(fallback: () => void, content: TheatreMinimizeContent) {
  const latest = useLatestRef({ fallback, content });
  return useCallback(
    (options?: { onTransitionCompleted?(): void }): boolean => {
      keyboard().dismiss();
      const isHandled = hostNavigation.minimizeTheatre(latest.current.content);
      if (!isHandled) latest.current.fallback();
      options?.onTransitionCompleted?.();
      return isHandled;
    },
    [latest],
  );
}

/** How the host shows the theatre; draws again when that changes. */
export const useHostTheatrePresentation = (
  store: TheatrePresentationStore = theatrePresentationStore,
): TheatrePresentation | undefined => useControllerState(store, store.getSnapshot);

/** The same for who asks now and then. */
export function useHostTheatrePresentationReader(
  store: TheatrePresentationStore = theatrePresentationStore,
  retain = true,
): () => TheatrePresentation | undefined {
  useEffect(() => {
    if (!retain) return;
    const subscription = store.retain();
    return () => subscription.remove();
  }, [store, retain]);
  return store.getSnapshot;
}

const never = () => false;

/** On this platform the system's window is known of only once it is there. */
export const useWillEnterOsPip = (): (() => boolean) => never;
