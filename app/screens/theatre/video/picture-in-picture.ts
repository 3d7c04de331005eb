import { useEffect, useRef } from 'react';
import { clock, useLatestRef, useOnChange } from '#app/platform';
import { pictureInPicture as appPictureInPicture } from '#app/player';

/** Primes picture-in-picture on the next frame, so that it opens without delay. Returns a cancel function. */
function primeOnNextFrame(controller: { prime(): void }): () => void {
  const frame = clock().requestFrame(() => controller.prime());
  return () => clock().cancelFrame(frame);
}

interface ReclaimOptions {
  isCompactPlayer: boolean;
  canWarmOsPip: boolean;
  /** Reclaims the host's single shared player for this theatre. */
  reassert(): void;
  pictureInPicture?: { prime(): void };
}

/** Reclaims the player when the mini player expands back into the theatre. */
export function useReclaimPipLeaseOnExpand(options: ReclaimOptions): void {
  const { isCompactPlayer, reassert, canWarmOsPip, pictureInPicture = appPictureInPicture } = options;
  useOnChange(isCompactPlayer, () => {
    if (isCompactPlayer) return;
    reassert();
    return canWarmOsPip ? primeOnNextFrame(pictureInPicture) : undefined;
  });
}

/** Arms picture-in-picture for a full-screen theatre that plays, for when the viewer leaves the app. */
export function useArmOsPipWhileFullScreen(canPrime: boolean): void {
  useEffect(() => {
    if (!canPrime) return;
    const cancel = primeOnNextFrame(appPictureInPicture);
    return () => {
      cancel();
      appPictureInPicture.disableAutoEnter();
    };
  }, [canPrime]);
}

interface ArmOptions {
  isTheatreDocked: boolean;
  canPrime: boolean;
  isPipActive: boolean;
  reassert(): void;
}

/** Arms picture-in-picture for a docked theatre that plays, for when the viewer leaves the app. */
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

const never = (): boolean => false;

/** Whether minimizing will open the system's picture-in-picture. Android opens it only when the app is left. */
export const useWillEnterOsPip = (): (() => boolean) => never;
