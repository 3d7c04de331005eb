import { useKeyedState } from '#app/platform';
import type { HighlightCountdown, HighlightRegistry } from '../registry';
import type { HighlightItem } from '../store';

/** The compact header's countdown, captured once per highlight and duration so that updates don't restart it. */
export function useCompactCountdownAnchor(
  front: HighlightItem,
  registry: HighlightRegistry,
  enabled: boolean,
): HighlightCountdown | null {
  const candidate = (enabled && registry[front.event.type]?.compactCountdown?.(front)) || null;
  return useKeyedState(candidate && `${front.id}:${candidate.duration}`, candidate)[0];
}
