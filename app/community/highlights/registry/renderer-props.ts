import { useMemo } from 'react';
import { type HighlightItem, useHighlightStack } from '../store';
import { useExpandSuppressed } from './expand-suppression';
import { resolveHighlightFlag } from './registry';
import type { HighlightRegistration, HighlightRendererProps } from './types';

/** Joins a highlight's renderer to the store, for any host that shows the card. */
export function useHighlightRendererProps<Payload>(
  highlight: HighlightItem<Payload>,
  registration: Omit<HighlightRegistration<Payload>, 'label'>,
): HighlightRendererProps<Payload> {
  const { id, expanded } = highlight;
  const stack = useHighlightStack();
  const isSuppressed = useExpandSuppressed(id);
  const recordsDismissal = resolveHighlightFlag(registration.recordsDismissal ?? true, highlight);
  const callbacks = useMemo(
    () => ({
      // From what is rendered: the second of two taps that a late phone delivers at once would undo the first.
      onToggleExpanded: () => stack.setExpanded(id, !expanded),
      onDismiss: () => (recordsDismissal ? stack.dismissHighlight(id) : stack.removeHighlight(id)),
      onRemove: () => stack.removeHighlight(id),
      onSetDuration: (startedAt: number, expiresAt: number) => stack.setDuration(id, startedAt, expiresAt),
      onIntroPlayed: (key: string) => stack.markIntroPlayed(id, key),
    }),
    [stack, id, expanded, recordsDismissal],
  );
  // The compact header and the pills expand any kind, so an expanded card must always be able to collapse.
  const expandable =
    expanded || (!isSuppressed && resolveHighlightFlag(registration.expandable ?? true, highlight));
  return { highlight, expanded, expandable, dismissable: true, ...callbacks };
}
