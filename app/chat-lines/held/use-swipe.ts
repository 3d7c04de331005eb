import { useRef, useState } from 'react';
import { Animated, Platform } from 'react-native';
import { usePanGesture } from 'react-native-gesture-handler';
import { swallowPress } from '#app/components';
import { isRightToLeft } from '#app/platform';
import { dragOffset, releaseSwipe, restOffset, type SwipeSide } from './swipe-rules';

const SLOP = 10;
const SETTLE_SPRING = { speed: 20, bounciness: 0, useNativeDriver: Platform.OS !== 'web' };

interface VodeDerSwipeOptions {
  enabled: boolean;
  hasMore: boolean;
  onAllow(): void;
  onDeny(): void;
}

/** The sideways swipe of a held message: a short one uncovers a side, a long one decides. */
export function useVodeDerSwipe({ enabled, hasMore, onAllow, onDeny }: VodeDerSwipeOptions) {
  const [swipeX] = useState(() => new Animated.Value(0));
  const [side, setSide] = useState<SwipeSide>('none');
  const width = useRef(0);
  const sign = isRightToLeft() ? -1 : 1;
  const rowAt = (side: SwipeSide) => ({ side, hasMore, width: width.current });

  function settle(next: SwipeSide): void {
    setSide(next);
    Animated.spring(swipeX, { toValue: restOffset(rowAt(next)) * sign, ...SETTLE_SPRING }).start();
  }
  const panGesture = usePanGesture({
    testID: 'chat-vodeder-pan',
    enabled,
    runOnJS: true,
    activeOffsetX: [-SLOP, SLOP],
    failOffsetY: [-SLOP, SLOP],
    onUpdate: ({ translationX }) => swipeX.setValue(dragOffset(rowAt(side), translationX * sign) * sign),
    onDeactivate({ translationX, canceled }) {
      if (canceled) return settle(side);
      swallowPress();
      const released = releaseSwipe(rowAt(side), translationX * sign);
      settle(released.side);
      if (released.action === 'allow') onAllow();
      if (released.action === 'deny') onDeny();
    },
  });
  return {
    swipeX,
    panGesture,
    openSide: enabled ? side : 'none',
    close: () => settle('none'),
    onRowLayout(rowWidth: number) {
      width.current = rowWidth;
    },
  };
}
