import { clsx } from 'clsx';
import { use, useEffect, useMemo, useReducer, useRef } from 'react';
import { flushSync } from 'react-dom';
import { useLatestRef } from '#app/platform';
import { ScrollableContext, type VisibilityReceiver } from '#web/platform';
import type { ValueOf } from '../theme';
import styles from './scrolling.module.css';

export const ScrollableTriggerOrientation = { Up: 0, Down: 1 } as const;
export type ScrollableTriggerOrientation = ValueOf<typeof ScrollableTriggerOrientation>;

export interface ScrollableTriggerProps {
  /** Settles when the new content has been added. After a rejection, the area's next check tries again. */
  loadMore(): Promise<unknown>;
  enabled: boolean;
  /** How near the trigger must come to the visible part, in pixels. */
  pixelThreshold?: number;
  orientation?: ScrollableTriggerOrientation;
  /** The list's length, which shows whether a load added anything. Without it the trigger's position decides. */
  contentLength?: number;
  /** Keeps loading after a load that added nothing. */
  forceLoadMoreContent?: boolean;
  /** The most loads in a row for one check. */
  requestCap?: number;
}

const DEFAULT_REQUEST_CAP = 5;

const nextFrame = () => new Promise(requestAnimationFrame);

/** Place it at the end of a list in a `ScrollableArea`: it loads more when it comes near. */
export function ScrollableTrigger(props: ScrollableTriggerProps) {
  const { enabled, pixelThreshold = 100, orientation = ScrollableTriggerOrientation.Up } = props;
  const { registerReceiver, requestVisibilityCheck } = use(ScrollableContext);
  const latest = useLatestRef(props);
  const [, rerender] = useReducer((count: number) => count + 1, 0);
  const wrapper = useRef<HTMLDivElement>(null);
  const triggerArea = useRef<HTMLDivElement>(null);

  const receiver = useMemo<VisibilityReceiver>(() => {
    let loadedMore = true;
    let isPending = false;

    function shouldLoad(areaRect: DOMRect) {
      const { enabled, forceLoadMoreContent } = latest.current;
      if (!triggerArea.current || !enabled || isPending || !(loadedMore || forceLoadMoreContent))
        return false;
      const { top, bottom } = triggerArea.current.getBoundingClientRect();
      return bottom >= areaRect.top && top <= areaRect.top + areaRect.height;
    }

    const measure = () => ({ length: latest.current.contentLength, offset: wrapper.current?.offsetTop ?? 0 });

    async function load() {
      const before = measure();
      isPending = true;
      try {
        await latest.current.loadMore();
        // Still pending: a check before the new content is rendered would ask for the same page again.
        await nextFrame();
        // On a busy page React may not have rendered that content yet, and the list would seem to have ended.
        flushSync(rerender);
      } finally {
        isPending = false;
      }
      const after = measure();
      loadedMore =
        before.length !== undefined && after.length !== undefined
          ? after.length > before.length
          : after.offset > before.offset;
    }

    return {
      async checkVisible(areaRect) {
        const cap = latest.current.requestCap || DEFAULT_REQUEST_CAP;
        for (let loads = 0; loads < cap && shouldLoad(areaRect); loads++) await load();
      },
    };
  }, [latest]);

  useEffect(() => registerReceiver(receiver), [registerReceiver, receiver]);

  const wasEnabled = useRef(enabled);
  useEffect(() => {
    if (enabled && !wasEnabled.current) requestVisibilityCheck(receiver);
    wasEnabled.current = enabled;
  }, [enabled, requestVisibilityCheck, receiver]);

  const side = orientation === ScrollableTriggerOrientation.Up ? 'up' : 'down';
  return (
    <div ref={wrapper} className={clsx('scrollable-trigger__wrapper', styles.trigger)}>
      <div
        ref={triggerArea}
        className={clsx(
          'scrollable-trigger__trigger-area',
          `scrollable-trigger__trigger-area--${side}`,
          styles.triggerArea,
        )}
        style={{ height: pixelThreshold }}
      />
    </div>
  );
}
