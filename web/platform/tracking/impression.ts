/*
 * Calls back when an element becomes visible enough, once per impression key. Two hooks with the
 * same signature do the work: one listens to an IntersectionObserver, the other registers a
 * receiver with the surrounding `ScrollableContext` and measures the element whenever that
 * receiver is asked to check. The exported hook picks one at its first render and passes the
 * options through.
 */
import { type Ref, useContext, useEffect, useMemo, useRef, useState } from 'react';
import { useLatestRef } from '#app/platform';
import { ScrollableContext, type VisibilityReceiver } from '../context';
import { pageSettings } from '../core';

interface ImpressionOptions {
  /** How much of the element must be visible, from 0 to 100. */
  percentage?: number;
  /** A new key allows one more impression. */
  impressionKey?: unknown;
  onFirstImpression(): void;
}

function useObserverImpression<T extends Element>(options: ImpressionOptions): Ref<T> {
  const { percentage = 0, impressionKey } = options;
  const latest = useLatestRef(options);
  const [element, setElement] = useState<T | null>(null);
  const [isVisible, setIsVisible] = useState(false);
  // The key is wrapped in an object so that an impression with an undefined key differs from no
  // impression at all.
  const fired = useRef<{ key: unknown }>(undefined);

  useEffect(() => {
    if (!element) return;
    // 50 percent becomes the ratio 0.5. The comparison below is strict, so a ratio of exactly 0.5
    // doesn't count yet.
    const threshold = percentage / 100;
    const observer = new IntersectionObserver(
      (entries) => setIsVisible((entries.at(-1)?.intersectionRatio ?? 0) > threshold),
      { threshold },
    );
    observer.observe(element);
    return () => {
      observer.disconnect();
      // Visibility belongs to the observed element; a replacement has to be seen by its own
      // observer first.
      setIsVisible(false);
    };
  }, [element, percentage]);

  useEffect(() => {
    // The old key is cleared before the check, so a new key fires at once if the element is still
    // in view.
    if (fired.current && fired.current.key !== impressionKey) fired.current = undefined;
    if (!isVisible || fired.current) return;
    fired.current = { key: impressionKey };
    latest.current.onFirstImpression();
  }, [isVisible, impressionKey, latest]);

  return setElement;
}

/** How many pixels of the element's height lie inside both the scroll area and the window. */
function visiblePixels(element: DOMRect, area: DOMRect): number {
  const { clientWidth, clientHeight } = document.documentElement;
  const top = Math.max(area.top, 0);
  const left = Math.max(area.left, 0);
  const bottom = Math.min(area.bottom, innerHeight || clientHeight || screen.height);
  const right = Math.min(area.right, innerWidth || clientWidth || screen.width);
  // Sideways, any overlap is enough; edges that merely touch are none.
  if (left >= right || element.left >= right || element.right <= left) return 0;
  // An element from 0 to 780 in an area from 0 to 390 gives 390 pixels. The outer maximum turns
  // the negative result for an element above or below the area into 0.
  return Math.max(0, Math.min(bottom, element.bottom) - Math.max(top, element.top));
}

function useReceiverImpression<T extends Element>(options: ImpressionOptions): Ref<T> {
  const { impressionKey } = options;
  const { registerReceiver, requestVisibilityCheck } = useContext(ScrollableContext);
  const latest = useLatestRef(options);
  const elementRef = useRef<T>(null);
  const impression = useRef({ key: impressionKey, hasFired: false });

  // The receiver reads everything through refs, so it keeps its identity across renders and isn't
  // registered again for new options.
  const receiver = useMemo<VisibilityReceiver>(
    () => ({
      checkVisible(areaRect) {
        if (impression.current.hasFired || !elementRef.current) return;
        const rect = elementRef.current.getBoundingClientRect();
        const pixels = visiblePixels(rect, areaRect);
        const { percentage = 0, onFirstImpression } = latest.current;
        // 390 of 780 pixels are 50 percent, which passes a limit of 50 but not 60. The pixel test
        // is needed for the default limit of 0, and it also returns before a division by a height
        // of 0.
        if (pixels <= 0 || Math.round((pixels / rect.height) * 100) < percentage) return;
        impression.current.hasFired = true;
        onFirstImpression();
      },
    }),
    [latest],
  );

  useEffect(() => registerReceiver(receiver), [registerReceiver, receiver]);

  // A new key may arrive without any scrolling, so the check has to be requested. On mount the
  // keys are equal and nothing happens.
  useEffect(() => {
    if (impression.current.key === impressionKey) return;
    impression.current = { key: impressionKey, hasFired: false };
    requestVisibilityCheck(receiver);
  }, [impressionKey, requestVisibilityCheck, receiver]);

  return elementRef;
}

const canObserve = () =>
  typeof IntersectionObserverEntry !== 'undefined' &&
  'intersectionRatio' in IntersectionObserverEntry.prototype &&
  pageSettings.get('use_intersection', false);

/**
 * Calls back once when the element attached to `elementRef` is visible enough. Unless the setting "use_intersection"
 * is on, the element must be inside a scrollable area.
 */
export function useImpression<T extends Element = HTMLDivElement>(
  options: ImpressionOptions,
): { elementRef: Ref<T> } {
  // Chosen once, so that the order of the hooks never changes.
  const [useMode] = useState(() => (canObserve() ? useObserverImpression : useReceiverImpression));
  return { elementRef: useMode<T>(options) };
}
