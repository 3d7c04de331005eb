import { useState } from 'react';
import { useSharedValue, withTiming } from 'react-native-reanimated';

/** How far the list scrolls before the fade starts, and back before it returns, in heights of the element. */
const START_OFFSET = 0.5;
const UNHIDE_DISTANCE = 0.75;
const FADE_MS = 200;
const INTERACTIVE_ALPHA = 0.05;

/** Fades an element out while a list scrolls down, and brings it back on a scroll up. */
export function createScrollElementVisibility({
  getBaseHeight,
  onAlpha,
}: {
  getBaseHeight(): number;
  onAlpha(alpha: number): void;
}) {
  /** The distance scrolled since the direction last changed. */
  let accumulated = 0;
  let alpha = 1;
  let isHidden = false;

  function setAlpha(value: number): void {
    if (value === alpha) return;
    alpha = value;
    onAlpha(value);
  }

  function evaluate(): void {
    const height = getBaseHeight();
    if (height <= 0) return;
    if (accumulated > height * (1 + START_OFFSET)) isHidden = true;
    else if (-accumulated > height * UNHIDE_DISTANCE) isHidden = false;
    setAlpha(isHidden ? 0 : 1 - Math.min(Math.max(accumulated / height - START_OFFSET, 0), 1));
  }

  return {
    didScroll(delta: number, reset = false): void {
      if (reset) accumulated = 0;
      else accumulated = Math.sign(delta) === Math.sign(accumulated) ? accumulated + delta : delta;
      evaluate();
    },
    scrollingDidEnd(): void {
      accumulated = 0;
      evaluate();
    },
    unhide(): void {
      accumulated = 0;
      isHidden = false;
      setAlpha(1);
    },
  };
}

/** The fade of one list's chips band. `controls` is stable; only `chipsInteractive` causes a render. */
export function useSubfeedChipsVisibility() {
  const chipsOpacity = useSharedValue(1);
  const [chipsInteractive, setInteractive] = useState(true);
  const [controls] = useState(() => {
    let bandHeight = 0;
    const visibility = createScrollElementVisibility({
      getBaseHeight: () => bandHeight,
      onAlpha(alpha) {
        setInteractive(alpha >= INTERACTIVE_ALPHA);
        const followsFinger = alpha > 0 && alpha < 1;
        chipsOpacity.set(followsFinger ? alpha : withTiming(alpha, { duration: FADE_MS }));
      },
    });
    return {
      onScrollDelta: visibility.didScroll,
      onScrollEnd: visibility.scrollingDidEnd,
      unhide: visibility.unhide,
      onChipsLayout(height: number): void {
        bandHeight = height;
      },
    };
  });
  return { chipsOpacity, chipsInteractive, controls };
}
