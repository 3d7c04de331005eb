import { useShown } from '#app/components';
import { selectHasRunningOut, selectIsFrontHighlightExpanded, useHighlightSelector } from '../store';

/** Makes offers and hints wait while something runs out, or while the viewer has opened a card. */
export function SessionHighlightAttention(): null {
  useShown('runsOut', useHighlightSelector(selectHasRunningOut));
  useShown('opened', useHighlightSelector(selectIsFrontHighlightExpanded));
  return null;
}
