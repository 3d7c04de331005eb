import { useEffect, useMemo, useState } from 'react';
import type { HighlightRegistry, LocalizedHighlightRegistration } from '../registry';
import type { HighlightItem } from '../store';

/** The cards whose code has loaded. Kept outside the stack, so that a rotation doesn't announce highlights again. */
let loadedRenderers: ReadonlySet<LocalizedHighlightRegistration['renderer']> = new Set();

/**
 * Loads the highlights' cards ahead, and marks a highlight as hidden until then: its card would be an empty frame. A
 * highlight of an unregistered kind stays hidden.
 */
export function useHiddenUntilLoaded(
  highlights: readonly HighlightItem[],
  registry: HighlightRegistry,
): HighlightItem[] {
  const [loaded, setLoaded] = useState(loadedRenderers);
  useEffect(() => {
    setLoaded(loadedRenderers);
    for (const { event } of highlights) {
      const renderer = registry[event.type]?.renderer;
      if (!renderer?.preload || loadedRenderers.has(renderer)) continue;
      renderer.preload().then(() => {
        loadedRenderers = new Set(loadedRenderers).add(renderer);
        setLoaded(loadedRenderers);
      });
    }
  }, [highlights, registry]);
  return useMemo(
    () =>
      highlights.map((item) => {
        const renderer = registry[item.event.type]?.renderer;
        const isReady = renderer && (!renderer.preload || loaded.has(renderer));
        return isReady ? item : { ...item, hidden: true };
      }),
    [highlights, registry, loaded],
  );
}
