import { useEffect, useState } from 'react';
import { useTurn } from '#app/components';
import { useCurrentUserCreatedAt } from '#app/moderation/current-user';
import { clock, useMaybeFlagJSON } from '#app/platform';
import { createStorageKey, useStorage } from '#app/storage';
import { isWithinDvrFtueSchedule, parseDvrFtueSchedule } from './schedule';

export const DVR_FTUE_FLAG = 'quenby-ftue-pemmaro';
const NO_DVR_FTUE_CONFIG = {};

export const dvrFtueSeen = createStorageKey('dvrFtueSeen', false);

export interface DvrFtueInput {
  /** Whether the stream can be rewound. Its end closes a visible hint for good. */
  isDvrAvailable: boolean;
  isLoggedIn: boolean;
  /** Whether something blocks the hint. This delays it, and closes a visible one for good. */
  isBlocked: boolean;
}

/** Decides when the hint about rewinding shows: once per device, to accounts older than the feature. */
export function useDvrFtue({ isDvrAvailable, isLoggedIn, isBlocked }: DvrFtueInput) {
  const schedule = parseDvrFtueSchedule(useMaybeFlagJSON(DVR_FTUE_FLAG, NO_DVR_FTUE_CONFIG));
  const { value: isSeen, setValue: setSeen, isHydrated } = useStorage(dvrFtueSeen);
  const [now] = useState(() => clock().now());
  const isCandidate =
    isLoggedIn && isHydrated && !isSeen && isDvrAvailable && schedule !== null && now < schedule.endsAt;
  const createdAt = useCurrentUserCreatedAt(isCandidate);

  const isDue = isCandidate && !isBlocked && isWithinDvrFtueSchedule(schedule, createdAt, now);

  const [visible, setVisible] = useState(false);
  const hasTurn = useTurn('hint', 'rewind', isDue || visible);
  if (visible && (isBlocked || !isDvrAvailable)) setVisible(false);
  if (!visible && isDue && hasTurn) setVisible(true);
  useEffect(() => {
    if (visible && !isSeen) setSeen(true);
  }, [visible, isSeen, setSeen]);

  // Under a profile it lets other prompts have their turn, and comes back with the viewer.
  return { visible: visible && hasTurn, onDismiss: () => setVisible(false) };
}
