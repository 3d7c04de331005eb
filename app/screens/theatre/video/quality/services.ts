import type { RefObject } from 'react';
import type { PlayerAPI } from '#app/player';
import { useTheatreSelector } from '#app/theatre-session';
import { type PickedQualityRef, useBackgroundAudioRendition } from './audio-rendition';
import { usePreferredVideoQuality } from './preferred-quality';

interface QualityServicesProps {
  playerApiRef: RefObject<PlayerAPI | null>;
  pickedQualityRef: PickedQualityRef;
  audioOnly: boolean;
  /** Whether the stream is meant to play. */
  isActive: boolean;
}

/** Applies the viewer's quality. A component of its own, because the player reports every automatic change. */
export function QualityServices({ isActive, ...options }: QualityServicesProps): null {
  const qualities = useTheatreSelector((state) => state.qualities);
  const isPreferenceKnown = usePreferredVideoQuality({
    ...options,
    qualities,
    isPlayerReady: qualities !== null,
  });
  useBackgroundAudioRendition({
    ...options,
    // The preference is applied first: it would replace the audio-only rendition.
    qualities: isPreferenceKnown ? qualities : null,
    canPlayInBackground: isActive,
  });
  return null;
}
