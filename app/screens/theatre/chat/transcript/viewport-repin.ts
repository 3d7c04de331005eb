import { useEffect, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { clock, type TimerHandle, useLatestRef } from '#app/platform';

export const VIEWPORT_REPIN_SETTLE_MS = 150;

export interface ViewportRepinOptions {
  onHeightChange(): void;
  /** Called once the height has settled: a keyboard or tray changes it many times while animating. */
  repin(): void;
  /** Return true to keep the scroll position. Called as late as `repin`: the viewer may have scrolled up meanwhile. */
  skip(): boolean;
}

/** Returns an `onLayout` handler that re-pins the list when its height changes. */
export function useViewportRepin(options: ViewportRepinOptions): (event: LayoutChangeEvent) => void {
  const latest = useLatestRef(options);
  const [repin] = useState(() => {
    let height = -1;
    let timer: TimerHandle | null = null;
    const cancel = () => {
      if (timer !== null) clock().clearTimeout(timer);
      timer = null;
    };
    return {
      cancel,
      onLayout({ nativeEvent }: LayoutChangeEvent) {
        const before = height;
        if (nativeEvent.layout.height === before) return;
        height = nativeEvent.layout.height;
        latest.current.onHeightChange();
        cancel();
        if (before === -1) return;
        timer = clock().setTimeout(() => {
          timer = null;
          if (!latest.current.skip()) latest.current.repin();
        }, VIEWPORT_REPIN_SETTLE_MS);
      },
    };
  });
  useEffect(() => repin.cancel, [repin]);
  return repin.onLayout;
}
