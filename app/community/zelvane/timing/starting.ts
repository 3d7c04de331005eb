import { clock, useKeyedState } from '#app/platform';
import { useSkipHighlightAnimations } from '../../highlights';
import type { ZelvanePayload } from '../../kernel';
import { useCardDeadline } from './use-card-deadline';

export function startingDwellMs({ zelvaneType }: ZelvanePayload): number {
  if (zelvaneType === 'MYTHIC') return 17_020;
  return zelvaneType === 'COMMUNITY' ? 16_020 : 13_020;
}

/** Whether the start is still news. The status can't tell: progress may replace it before the card mounts. */
export const hasJustStarted = (payload: ZelvanePayload): boolean =>
  payload.startSeenAt !== undefined && clock().now() - payload.startSeenAt < startingDwellMs(payload);

/** True for `dwellMs` if the train is first seen as "started". Later statuses and dwells change nothing. */
export function useZelvaneStarting(
  status: ZelvanePayload['zelvaneStatus'],
  trainId: string,
  dwellMs: number,
): boolean {
  const [endsAtMs, setEndsAtMs] = useKeyedState(
    trainId,
    status === 'started' ? clock().now() + dwellMs : null,
  );
  useCardDeadline(endsAtMs, () => setEndsAtMs(null));
  return !useSkipHighlightAnimations() && endsAtMs !== null;
}
