import { useEffect } from 'react';
import { noteArrival, useShown } from '#app/components';
import { selectAwaitsChoice, selectIsFrontHighlightExpanded, useHighlightSelector } from '../store';

/**
 * Makes offers and hints wait: for a viewer's first seconds, for an event in which they can choose, and for a card that
 * they have opened.
 */
export function SessionHighlightAttention(): null {
  useEffect(noteArrival, []);
  useShown('choice', useHighlightSelector(selectAwaitsChoice));
  useShown('opened', useHighlightSelector(selectIsFrontHighlightExpanded));
  return null;
}
