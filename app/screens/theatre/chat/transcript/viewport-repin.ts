import { useEffect, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { clock, type TimerHandle, useLatestRef } from '#app/platform';

export const VIEWPORT_REPIN_SETTLE_MS = 150;

export interface ViewportRepinOptions {
  onHeightChange(height: number): void;
  /** Called once the height has come to rest: a keyboard or a tray changes it many times on its way. */
  repin(): void;
  /** True: what is on the screen stays there. */
  skip(): boolean;
}

/** Gives the handler of a view's layout event. */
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
        latest.current.onHeightChange(height);
        cancel();
        if (before === -1 || latest.current.skip()) return;
        timer = clock().setTimeout(() => {
          timer = null;
          latest.current.repin();
        }, VIEWPORT_REPIN_SETTLE_MS);
      },
    };
  });
  useEffect(() => repin.cancel, [repin]);
  return repin.onLayout;
}
