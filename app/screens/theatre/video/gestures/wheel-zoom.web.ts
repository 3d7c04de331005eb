import { type RefObject, useEffect } from 'react';
import type { HostInstance } from 'react-native';

/** The wheel travel that doubles or halves the scale. */
const DOUBLING_DELTA = 200;

/** Zooms with Ctrl and the wheel, which is also how a browser reports a trackpad's pinch. */
export function useWheelZoom(
  box: RefObject<HostInstance | null>,
  zoomBy: (factor: number, x: number, y: number) => void,
): void {
  useEffect(() => {
    const element = box.current as unknown as HTMLElement | null;
    if (!element) return;
    const onWheel = (event: WheelEvent) => {
      if (!event.ctrlKey) return;
      // Keeps the browser from zooming the page.
      event.preventDefault();
      const { left, top } = element.getBoundingClientRect();
      zoomBy(2 ** (-event.deltaY / DOUBLING_DELTA), event.clientX - left, event.clientY - top);
    };
    element.addEventListener('wheel', onWheel, { passive: false });
    return () => element.removeEventListener('wheel', onWheel);
  }, [box, zoomBy]);
}
