/*
 * Links the stored quality preference to the running player. One hook looks up the rendition that
 * matches the preference; the other sends it to the player and notes it in `pickedQualityRef`,
 * from which the switch to audio-only restores the quality.
 */
import { type RefObject, useEffect, useRef } from 'react';
import type { PlayerAPI, PlayerQualities } from '#app/player';
import { preferredVideoQuality, useNativeSettingsMigrationSettled } from '#app/settings';
import { setStorageValue, useStorage } from '#app/storage';
import { useTheatreSelector } from '#app/theatre-session';
import type { PickedQualityRef } from './audio-rendition';
import { resolvePreferredRendition } from './names';

/** Stores the quality that the viewer prefers; null for automatic. */
export const persistPreferredQuality = (quality: string | null): void =>
  setStorageValue(preferredVideoQuality, quality);

/** The stream's rendition that matches the viewer's preferred quality; null for automatic. */
export function usePreferredRendition(): string | null {
  const { value: preferred } = useStorage(preferredVideoQuality);
  return useTheatreSelector(
    ({ qualities }) =>
      (preferred && qualities && resolvePreferredRendition(preferred, qualities.names)) || null,
  );
}

interface PreferredVideoQualityOptions {
  qualities: PlayerQualities | null;
  playerApiRef: RefObject<PlayerAPI | null>;
  pickedQualityRef: PickedQualityRef;
  isPlayerReady: boolean;
}

/** Applies the viewer's preferred quality, once; later choices aren't overridden. Returns whether it is known. */
export function usePreferredVideoQuality(options: PreferredVideoQualityOptions): boolean {
  const { qualities, playerApiRef, pickedQualityRef, isPlayerReady } = options;
  const { value: preferred, isSettled: isRead } = useStorage(preferredVideoQuality);
  const isSettled = useNativeSettingsMigrationSettled() && isRead;
  const isDone = useRef(false);
  useEffect(() => {
    const player = playerApiRef.current;
    // Waits until the player, its renditions and the stored value are all there; a new report runs
    // the effect again.
    if (isDone.current || !isPlayerReady || !isSettled || !player || !qualities?.names.length) return;
    // Set even when nothing is stored, so that a preference stored later isn't applied from here.
    isDone.current = true;
    if (!preferred) return;
    const rendition = resolvePreferredRendition(preferred, qualities.names);
    // Forgets a preference that the stream lacks: 1080p60 against 720p30 and 480p stores null.
    if (!rendition) return persistPreferredQuality(null);
    // Noted before the player reports it; otherwise a switch to audio-only in between would save
    // the old quality as the one to restore.
    pickedQualityRef.current = rendition;
    player.setQuality(rendition);
  }, [isPlayerReady, isSettled, qualities, preferred, playerApiRef, pickedQualityRef]);
  return isSettled;
}
