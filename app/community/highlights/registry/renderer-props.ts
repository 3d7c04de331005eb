import { useMemo } from 'react';
import { useLatestRef } from '#app/platform';
import {
  dismissHighlight,
  type HighlightItem,
  markIntroPlayed,
  removeHighlight,
  setDuration,
  toggleExpanded,
  useHighlightDispatch,
} from '../store';
import { useExpandSuppressed } from './expand-suppression';
import { resolveHighlightFlag } from './registry';
import type { HighlightRegistration, HighlightRendererProps } from './types';

/** Joins a highlight's renderer to the store, for any host that shows the card. */
export function useHighlightRendererProps<Payload>(
  highlight: HighlightItem<Payload>,
  registration: Omit<HighlightRegistration<Payload>, 'label'>,
): HighlightRendererProps<Payload> {
  const { id, expanded } = highlight;
  const dispatch = useHighlightDispatch();
  const isSuppressed = useExpandSuppressed(id);
  const recordsDismissal = resolveHighlightFlag(registration.recordsDismissal ?? true, highlight);
  const { onDismissed } = registration;
  const latest = useLatestRef(highlight);
  const callbacks = useMemo(
    () => ({
      onToggleExpanded: () => dispatch(toggleExpanded(id, true)),
      onDismiss() {
        onDismissed?.(latest.current);
        dispatch(recordsDismissal ? dismissHighlight(id) : removeHighlight(id));
      },
      onRemove: () => dispatch(removeHighlight(id)),
      onSetDuration: (startedAt: number, expiresAt: number) =>
        dispatch(setDuration(id, startedAt, expiresAt)),
      onIntroPlayed: (key: string) => dispatch(markIntroPlayed(id, key)),
    }),
    [dispatch, id, recordsDismissal, onDismissed, latest],
  );
  // The compact header and the pills expand any kind, so an expanded card must always be able to collapse.
  const expandable =
    expanded || (!isSuppressed && resolveHighlightFlag(registration.expandable ?? true, highlight));
  return { highlight, expanded, expandable, dismissable: true, ...callbacks };
}
