import { useCallback, useEffect, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useTapOrDoubleTap } from '#app/components/taps';
import { useLatestRef } from '#app/platform';
import { createTapSeeker, type TapSurface } from './tap-seeker';

/**
 * Taps on a video: a single tap toggles the controls, a double tap skips. Where skipping is off, a single tap
 * fires without delay.
 */
export function useVideoDoubleTap({ testIDPrefix, ...surface }: TapSurface & { testIDPrefix: string }) {
  const latest = useLatestRef(surface);
  const [seeker] = useState(() => createTapSeeker(() => latest.current));
  useEffect(() => seeker.settle, [seeker]);
  const onLayout = useCallback(
    ({ nativeEvent }: LayoutChangeEvent) => seeker.setWidth(nativeEvent.layout.width),
    [seeker],
  );

  const hasDoubleTap = surface.onDoubleTap !== undefined || surface.dvrSkip !== undefined;
  const { gesture, pressableProps } = useTapOrDoubleTap({
    onTap: surface.onToggle,
    onDoubleTap: hasDoubleTap ? seeker.onDoubleTap : undefined,
    testIDPrefix,
  });
  return { hasDoubleTap, gesture, pressableProps: { ...pressableProps, onLayout } };
}
