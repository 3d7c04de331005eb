/*
 * Shows a disc that follows a downward drag from a scroller's top, and asks for a refresh if it is
 * let go far enough down. `PullToRefresh` places the `Indicator` directly inside the scrolling
 * element, because the indicator watches its anchor's parent for drags. The pulled distance is
 * local state, while `refreshing` belongs to the caller and, when set, overrides the pull.
 */
import { type CSSProperties, useEffect, useState } from 'react';
import { createPortal } from 'react-dom';
import { useLatestRef } from '#app/platform';
import { LoadingSpinner } from '../core';
import { IconArrowUp } from '../icons';
import { useTheme } from '../theme';
import { watchPull } from './pull-gesture.web';
import type { PullToRefreshProps } from './pull-to-refresh-props';

const DISC_SIZE = 40;
/** The disc's travel at which a release refreshes, and where it rests while refreshing. */
const TRIGGER_TRAVEL = 56;
const MAX_TRAVEL = 96;
/**
 * The disc moves half as far as the finger: a drag of 112 reaches the trigger at 56, and from 192
 * on the disc stays at 96.
 */
const RESISTANCE = 0.5;

const travelOf = (distance: number) => Math.min(MAX_TRAVEL, distance * RESISTANCE);

/**
 * The wrapper makes no box, so the scroller is laid out as if it weren't there. The anchor has no
 * height and so moves no content; `order: -1` puts it first in a flex scroller even though the
 * portal appends it last.
 */
const styles = {
  wrapper: { display: 'contents' },
  anchor: { position: 'sticky', top: 0, order: -1, height: 0, zIndex: 1, pointerEvents: 'none' },
  disc: {
    position: 'absolute',
    left: `calc(50% - ${DISC_SIZE / 2}px)`,
    width: DISC_SIZE,
    height: DISC_SIZE,
    display: 'grid',
    placeItems: 'center',
    borderRadius: '50%',
    boxShadow: '0 2px 6px rgba(0, 0, 0, 0.35)',
  },
} satisfies Record<string, CSSProperties>;

function Indicator({ refreshing, onRefresh, enabled = true, progressViewOffset = 0 }: PullToRefreshProps) {
  const { colors } = useTheme();
  // State rather than a ref, so that the effect runs again once the element exists.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const [pulled, setPulled] = useState(0);
  // Lets the effect leave `onRefresh` out of its dependencies. Otherwise a new function on each
  // render would restart the watcher in the middle of a pull.
  const latestOnRefresh = useLatestRef(onRefresh);

  useEffect(() => {
    if (!anchor?.parentElement || refreshing || !enabled) return;
    const stopWatching = watchPull(anchor.parentElement, {
      onPull: (distance) => setPulled(travelOf(distance)),
      onRelease(distance) {
        setPulled(0);
        // A cancelled pull arrives as 0, so it only sends the disc back.
        if (travelOf(distance) >= TRIGGER_TRAVEL) latestOnRefresh.current();
      },
    });
    return () => {
      stopWatching();
      // Puts the disc back if watching stops in the middle of a pull.
      setPulled(0);
    };
  }, [anchor, refreshing, enabled, latestOnRefresh]);

  const travel = refreshing ? TRIGGER_TRAVEL : pulled;
  // At a travel of 28 this is 0.5: a half-transparent disc with its arrow down. It can exceed 1,
  // so the opacity is capped.
  const progress = travel / TRIGGER_TRAVEL;
  return (
    <div ref={setAnchor} style={styles.anchor}>
      <div
        data-testid="pull-to-refresh"
        style={{
          ...styles.disc,
          top: progressViewOffset - DISC_SIZE,
          background: colors.backgroundElevation2,
          opacity: Math.min(1, progress),
          // The arrow points down until a release would refresh.
          transform: `translateY(${travel}px) rotate(${progress >= 1 ? 0 : 180}deg)`,
          transition: pulled > 0 ? undefined : 'transform 200ms, opacity 200ms',
        }}
      >
        {refreshing ? (
          <LoadingSpinner delay={0} />
        ) : (
          <IconArrowUp size={24} fillColor={progress >= 1 ? 'fillBrand' : 'textAlt2'} />
        )}
      </div>
    </div>
  );
}

/** The browser's `refreshControl`, pulled by finger or mouse. `RefreshControl` does nothing there. */
export function PullToRefresh({ children, ...props }: PullToRefreshProps) {
  // Null on the first render, so the indicator appears only on the render after the wrapper is
  // mounted.
  const [wrapper, setWrapper] = useState<HTMLElement | null>(null);
  // LegendList renders the control inside its scroller, while ScrollView passes itself as the control's child.
  if (!children) return <Indicator {...props} />;
  const scroller = wrapper?.firstElementChild;
  return (
    <div ref={setWrapper} style={styles.wrapper}>
      {children}
      {scroller && createPortal(<Indicator {...props} />, scroller)}
    </div>
  );
}
