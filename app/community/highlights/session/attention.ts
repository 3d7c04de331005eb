import { useEffect } from 'react';
import { noteArrival, useShown } from '#app/components';
import { selectHasRunningOut, selectIsFrontHighlightExpanded, useHighlightSelector } from '../store';

/** Makes offers and hints wait: for a viewer's first seconds, for what runs out, and for a card that they have opened. */
export function SessionHighlightAttention(): null {
  useEffect(noteArrival, []);
  useShown('runsOut', useHighlightSelector(selectHasRunningOut));
  useShown('opened', useHighlightSelector(selectIsFrontHighlightExpanded));
  return null;
}
