import { useState } from 'react';
import { useWindowDimensions } from 'react-native';

/** From this font scale on, the prompt doesn't fit beside the buttons. */
const LARGE_TEXT_SCALE = 1.3;

interface AdUnmutePromptOptions {
  muted: boolean;
  /** Whether the system refuses to play sound. */
  audioBlocked: boolean;
  showInitialMutedOnVolumeButton: boolean;
  controlsShown: boolean;
  onMuteToggle(): void;
}

/** Prompts to unmute an ad that started muted, until the viewer has unmuted once. */
export function useAdUnmutePrompt(options: AdUnmutePromptOptions) {
  const { muted, audioBlocked, showInitialMutedOnVolumeButton, controlsShown, onMuteToggle } = options;
  const [hadSound, setHadSound] = useState(!muted);
  const isLargeText = useWindowDimensions().fontScale >= LARGE_TEXT_SCALE;
  const isSilent = audioBlocked || (muted && !hadSound);
  return {
    showUnmuteTooltip: isSilent && controlsShown && showInitialMutedOnVolumeButton && !isLargeText,
    handleMutePress() {
      if (muted) setHadSound(true);
      onMuteToggle();
    },
  };
}
