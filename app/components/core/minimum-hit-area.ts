import { useMemo } from 'react';
import type { Insets } from 'react-native';
import { useLayoutSize } from '../hooks';
import { buttonMetrics } from '../theme';

/** The minimum width and height of a touch target. */
export const MINIMUM_HIT_AREA = 44;

const NONE: Required<Insets> = { top: 0, bottom: 0, left: 0, right: 0 };

/** By how much each side must grow for the area to be large enough, as far as the limits allow. */
export function hitSlopFor(width: number, height: number, limits: Insets = {}): Required<Insets> {
  const across = Math.max(0, (MINIMUM_HIT_AREA - width) / 2);
  const down = Math.max(0, (MINIMUM_HIT_AREA - height) / 2);
  return {
    top: Math.min(down, limits.top ?? down),
    bottom: Math.min(down, limits.bottom ?? down),
    left: Math.min(across, limits.left ?? across),
    right: Math.min(across, limits.right ?? across),
  };
}

/** Hit slops of labelled buttons, which are wide enough already. */
export const BUTTON_HIT_SLOPS = {
  small: hitSlopFor(MINIMUM_HIT_AREA, buttonMetrics.heightSmall),
  default: hitSlopFor(MINIMUM_HIT_AREA, buttonMetrics.heightDefault),
  large: undefined,
};

/** Enlarges the touch area of a small pressable. The limits keep it off its neighbours. */
export function useMinimumHitArea({ limits = {} }: { limits?: Insets } = {}) {
  const { top, bottom, left, right } = limits;
  const { size, onLayout } = useLayoutSize();
  const hitSlop = useMemo(
    () => (size ? hitSlopFor(size.width, size.height, { top, bottom, left, right }) : NONE),
    [size, top, bottom, left, right],
  );
  return { onLayout, hitSlop };
}
