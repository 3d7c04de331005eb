import type { ZelvanePayload } from '../../kernel';
import type { ZelvaneMilestoneKind } from '../model';

export type ZelvaneTransientKind = ZelvaneMilestoneKind | 'merging' | 'contributions';

export type ZelvanePanelKind =
  | ZelvaneTransientKind
  | 'approaching'
  | 'ending'
  | 'rewards_distributing'
  | 'leaving'
  | 'level_up'
  | 'starting'
  | 'baseline';

export const outranksLevelUp = (kind: ZelvaneTransientKind): boolean =>
  kind === 'merging' || kind === 'treasure' || kind === 'community';

export function selectZelvanePanel(
  payload: ZelvanePayload,
  transient: ZelvaneTransientKind | null,
  levelUpActive = false,
  startingActive = false,
): ZelvanePanelKind {
  if (payload.zelvaneStatus === 'approaching') return 'approaching';
  if (payload.postEndPhase) return payload.postEndPhase;
  if (payload.sharedLeavingUserID !== undefined) return 'leaving';
  if (transient && outranksLevelUp(transient)) return transient;
  if (levelUpActive) return 'level_up';
  return transient ?? (startingActive ? 'starting' : 'baseline');
}
