import type { HighlightInput, useHighlightStack } from '#app/community/highlights';
import { SIMULATED_EVENT_SECONDS } from '../fixtures';
import type { Simulation } from './use-simulator';

/** Shows a highlight for its run. Pins, polls and predictions are ended by services, which don't know simulated ones. */
export function showHighlight(
  stack: ReturnType<typeof useHighlightStack>,
  highlight: HighlightInput,
  { schedule }: Simulation,
): void {
  stack.pushHighlight(highlight);
  if (highlight.expiresAt === undefined)
    schedule(SIMULATED_EVENT_SECONDS * 1000, () => stack.removeHighlight(highlight.id));
}
