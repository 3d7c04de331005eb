/*
 * Names the states of a poll and sorts them into two overlapping groups. A completed or terminated
 * poll has ended but is still visible, while an archived or moderated one has ended and is not.
 */
import type { ValueOf } from '#web/core-ui/theme';

export const PollStatus = {
  ACTIVE: 'ACTIVE',
  COMPLETED: 'COMPLETED',
  TERMINATED: 'TERMINATED',
  ARCHIVED: 'ARCHIVED',
  MODERATED: 'MODERATED',
} as const;
export type PollStatus = ValueOf<typeof PollStatus>;

const VISIBLE: readonly PollStatus[] = ['ACTIVE', 'COMPLETED', 'TERMINATED'];
const ENDED: readonly PollStatus[] = ['COMPLETED', 'TERMINATED', 'ARCHIVED', 'MODERATED'];

export const isPollVisibleStatus = (status: PollStatus): boolean => VISIBLE.includes(status);
export const isPollEndedStatus = (status: PollStatus): boolean => ENDED.includes(status);
