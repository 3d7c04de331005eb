import { useContext, useMemo, useState } from 'react';
import { Dimensions } from 'react-native';
import { SafeAreaFrameContext, useSafeAreaFrame } from 'react-native-safe-area-context';
import { useIsPortrait } from '#app/host';

/** Whether the phone is in portrait, according to the host. */
export function useTheatreOrientation(): boolean {
  const frame = useContext(SafeAreaFrameContext);
  const [screen] = useState(() => Dimensions.get('screen'));
  const windowGeometry = useMemo(
    () => (frame ? { window: { width: frame.width, height: frame.height }, screen } : undefined),
    [frame, screen],
  );
  return useIsPortrait({ windowGeometry });
}

/** Whether the theatre's window is upright, which it can also be on a phone that isn't. */
export function useTheatreViewportPortrait(force = false): boolean {
  const { width, height } = useSafeAreaFrame();
  return force || height >= width;
}
