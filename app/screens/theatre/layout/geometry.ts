import { useContext, useMemo, useState } from 'react';
import { Dimensions, useWindowDimensions } from 'react-native';
import { SafeAreaFrameContext, useSafeAreaFrame } from 'react-native-safe-area-context';
import { useIsPortrait } from '#app/host';
import type { Size } from '#app/theatre-session';

/** Whether the phone is in portrait, according to the host. */
export function useTheatreOrientation(): boolean {
  const hasFrame = useContext(SafeAreaFrameContext) !== null;
  // Not the frame itself: on a small phone, the keyboard makes that wider than high.
  const window = useWindowDimensions();
  const [screen] = useState(() => Dimensions.get('screen'));
  const windowGeometry = useMemo(
    () => (hasFrame ? { window, screen } : undefined),
    [hasFrame, window, screen],
  );
  return useIsPortrait({ windowGeometry });
}

/** Whether the theatre's window is in portrait. In split screen this can differ from the phone's orientation. */
export function useTheatreViewportPortrait(force = false): boolean {
  const { width, height } = useSafeAreaFrame();
  return force || height >= width;
}

function useFrameSize(): Size {
  const { width, height } = useSafeAreaFrame();
  return useMemo(() => ({ width, height }), [width, height]);
}

/** The size of the stage that holds the player and the chat. */
export const useTheatreStageSize = useFrameSize;

const ROOMY_WIDTH = 375;

/** Whether the stage is narrow: little room for texts beside the player's buttons, and none for a second row. */
export const useIsNarrowStage = (): boolean => useTheatreStageSize().width < ROOMY_WIDTH;

/** The `flexShrink` of what shares the chat panel's height. Where that is too short, each gives way before the next one. */
export const SHRINK = { highlights: 1_000_000, callout: 10_000, transcript: 100, tray: 1 };

/** The size of the theatre's window. */
export const useTheatreWindowSize = useFrameSize;
