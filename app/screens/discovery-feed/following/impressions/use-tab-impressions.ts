/*
 * Joins two trackers behind one API: the on-screen engine, which reports impressions, and the
 * first-viewport tracker, which releases load-time gates. Row rectangles, layout and scroll events
 * go to both, so their positions stay in step. `enabled` reaches only the engine.
 */
import { useMemo, useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useOnScreenImpression } from '#app/components';
import type { FollowingImpressionApi } from './context';
import { createFirstViewportTracker } from './first-viewport';

/** The tab's impression tracking, in content coordinates. The result is stable. */
export function useFollowingTabImpressions(enabled = true) {
  // Held outside the memo, so registered handlers survive if `engine` changes and the API is
  // rebuilt. The engine looks them up by id when it fires.
  const [handlers] = useState(() => new Map<string, () => void>());
  const engine = useOnScreenImpression({ axis: 'y', enabled, onImpression: (id) => handlers.get(id)?.() });

  return useMemo(() => {
    const firstViewport = createFirstViewportTracker();
    const api: FollowingImpressionApi = {
      registerItem: (id, { nativeEvent: { layout } }, threshold) =>
        api.registerRect(id, layout.y, layout.height, threshold),
      registerRect(id, y, height, threshold) {
        firstViewport.setRect(id, y, height);
        engine.registerRect(id, y, height, threshold);
      },
      registerProximity: engine.registerProximity,
      unregister(id, options) {
        firstViewport.forget(id);
        engine.unregister(id, options);
      },
      claimDisplay: engine.claimDisplay,
      hasDisplayed: engine.hasFired,
      setImpressionHandler: (id, handler) => void (handler ? handlers.set(id, handler) : handlers.delete(id)),
    };
    return {
      api,
      firstViewport,
      onLayout(event: LayoutChangeEvent) {
        // The tracker starts with height 0 and decides nothing until this runs.
        firstViewport.setViewportHeight(event.nativeEvent.layout.height);
        engine.containerProps.onLayout(event);
      },
      onScroll(event: NativeSyntheticEvent<NativeScrollEvent>) {
        firstViewport.setScrollOffset(event.nativeEvent.contentOffset.y);
        engine.containerProps.onScroll(event);
      },
    };
  }, [engine, handlers]);
}
