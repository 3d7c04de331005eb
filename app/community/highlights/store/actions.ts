import type { DismissalLedger } from '#app/platform';
import type { HighlightDuration, HighlightEvent } from './types';

export type HighlightAction =
  | ({
      type: 'push-highlight';
      event: HighlightEvent;
      id: string;
      viewUUID: string;
      sticky: boolean;
    } & Partial<HighlightDuration>)
  | { type: 'remove-highlight' | 'dismiss-highlight' | 'auto-collapse' | 'auto-expand'; id: string }
  | { type: 'mark-intro-played'; id: string; key: string }
  | { type: 'move-to-highlight'; id: string; shouldExpand: boolean; sticky: boolean }
  | { type: 'prune-expired'; now: number }
  | { type: 'remove-all' }
  | { type: 'set-current-index'; index: number }
  | ({ type: 'set-duration'; id: string } & HighlightDuration)
  | { type: 'sync-dismissals'; ledger: DismissalLedger }
  | { type: 'toggle-expanded'; id: string; toggledByUser: boolean };

export type HighlightDispatch = (action: HighlightAction) => void;

/** Adds a highlight at the front, or updates the one with this id in place. Without `duration` it keeps its lifetime. */
export const pushHighlight = (
  event: HighlightEvent,
  id: string,
  viewUUID: string,
  sticky = false,
  duration?: HighlightDuration,
): HighlightAction => ({
  type: 'push-highlight',
  event,
  id,
  viewUUID,
  sticky,
  ...(duration && { startedAt: duration.startedAt, expiresAt: duration.expiresAt }),
});

export const removeHighlight = (id: string): HighlightAction => ({ type: 'remove-highlight', id });

/** Removes a highlight, and refuses further pushes of it in its current stage. */
export const dismissHighlight = (id: string): HighlightAction => ({ type: 'dismiss-highlight', id });

/** Collapses a pin that the viewer hasn't toggled. Other kinds ignore it. */
export const autoCollapse = (id: string): HighlightAction => ({ type: 'auto-collapse', id });

/** Expands a pin that the viewer hasn't toggled. Other kinds ignore it. */
export const autoExpand = (id: string): HighlightAction => ({ type: 'auto-expand', id });

export const markIntroPlayed = (id: string, key: string): HighlightAction => ({
  type: 'mark-intro-played',
  id,
  key,
});

export const moveToHighlight = (id: string, shouldExpand: boolean, sticky = false): HighlightAction => ({
  type: 'move-to-highlight',
  id,
  shouldExpand,
  sticky,
});

export const pruneExpired = (now: number): HighlightAction => ({ type: 'prune-expired', now });

export const removeAll = (): HighlightAction => ({ type: 'remove-all' });

/** `index` is a position in the state's `highlights`. */
export const setCurrentIndex = (index: number): HighlightAction => ({ type: 'set-current-index', index });

export const setDuration = (id: string, startedAt: number, expiresAt: number): HighlightAction => ({
  type: 'set-duration',
  id,
  startedAt,
  expiresAt,
});

export const syncDismissals = (ledger: DismissalLedger): HighlightAction => ({
  type: 'sync-dismissals',
  ledger,
});

export const toggleExpanded = (id: string, toggledByUser: boolean): HighlightAction => ({
  type: 'toggle-expanded',
  id,
  toggledByUser,
});
