import { type RefObject, useEffect, useRef, useState } from 'react';
import { type HostInstance, useWindowDimensions } from 'react-native';
import { clock, type TimerHandle } from '#app/platform';
import { useMeasurementRoot } from './measurement-root';

/** How long an anchor is re-measured on every frame after `remeasureToken` or the window's size changes. */
const REMEASURE_WINDOW_MS = 400;

export interface Rect {
  x: number;
  y: number;
  width: number;
  height: number;
}

export type AnchorRef = RefObject<Pick<HostInstance, 'measureInWindow'> | null>;

interface AnchorOptions {
  visible: boolean;
  /** The element to float beside. Its view must not be flattened (`collapsable={false}`). */
  anchorRef: AnchorRef;
  /** Change this value while the anchor moves, so that it is measured again. */
  remeasureToken?: unknown;
}

const isSame = (a: Rect, b: Rect) =>
  a.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height;

/** Where the anchor is in the window, while something floats beside it; none until it has been measured. */
export function useAnchoredPosition({ visible, anchorRef, remeasureToken }: AnchorOptions): Rect | null {
  const root = useMeasurementRoot();
  const [rect, setRect] = useState<Rect | null>(null);
  const { width: windowWidth, height: windowHeight } = useWindowDimensions();
  const windowSize = `${windowWidth} ${windowHeight}`;
  const lastWindowSize = useRef(windowSize);

  useEffect(() => {
    if (!visible) return;
    let isOver = false;
    const measure = () =>
      anchorRef.current?.measureInWindow((x, y, width, height) => {
        if (isOver) return;
        const origin = root.origin();
        const next = { x: x + origin.x, y: y + origin.y, width, height };
        setRect((last) => (last && isSame(last, next) ? last : next));
      });

    measure();
    // Rotating the phone moves the anchor too.
    const hasRotated = windowSize !== lastWindowSize.current;
    lastWindowSize.current = windowSize;
    let frame: TimerHandle;
    if (remeasureToken !== undefined || hasRotated) {
      const start = clock().monotonic();
      const follow = () => {
        if (clock().monotonic() - start >= REMEASURE_WINDOW_MS) return;
        frame = clock().requestFrame(() => {
          measure();
          follow();
        });
      };
      follow();
    }
    const unsubscribe = root.subscribe(measure);
    return () => {
      isOver = true;
      clock().cancelFrame(frame);
      unsubscribe();
    };
  }, [visible, anchorRef, root, remeasureToken, windowSize]);

  return rect;
}
