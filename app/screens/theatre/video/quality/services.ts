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
  const { playerApiRef } = options;
  const qualities = useTheatreSelector((state) => state.qualities);
  usePreferredVideoQuality({ qualities, playerApiRef, isPlayerReady: qualities !== null });
  useBackgroundAudioRendition({ ...options, qualities, canPlayInBackground: isActive });
  return null;
}
