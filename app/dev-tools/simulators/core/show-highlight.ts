import type { HighlightInput, HighlightStackStore } from '#app/community/highlights';
import { SIMULATED_EVENT_SECONDS } from '../fixtures';
import type { Simulation } from './use-simulator';

/**
 * Shows a simulated highlight, and removes it at its end. Real pins, polls and predictions are removed by their services,
 * which don't know simulated ones.
 */
export function showHighlight(
  stack: HighlightStackStore,
  highlight: HighlightInput,
  { schedule }: Simulation,
): void {
  stack.pushHighlight(highlight);
  if (highlight.expiresAt === undefined)
    schedule(SIMULATED_EVENT_SECONDS * 1000, () => stack.removeHighlight(highlight.id));
}
