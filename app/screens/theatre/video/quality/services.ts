import type { RefObject } from 'react';
import type { PlayerAPI } from '#app/player';
import { useTheatreSelector } from '#app/theatre-session';
import { type PickedQualityRef, useBackgroundAudioRendition } from './audio-rendition';
import { usePreferredVideoQuality } from './preferred-quality';

interface QualityServicesProps {
  playerApiRef: RefObject<PlayerAPI | null>;
  pickedQualityRef: PickedQualityRef;
  audioOnly: boolean;
  /** The stream is meant to play. */
  isActive: boolean;
}

/** A component of its own: the player reports every change of the automatic quality. */
export function QualityServices({ isActive, ...options }: QualityServicesProps): null {
  const { playerApiRef } = options;
  const qualities = useTheatreSelector((state) => state.qualities);
  usePreferredVideoQuality({ qualities, playerApiRef, isPlayerReady: qualities !== null });
  useBackgroundAudioRendition({ ...options, qualities, canPlayInBackground: isActive });
  return null;
}
