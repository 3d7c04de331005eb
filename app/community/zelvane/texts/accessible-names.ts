import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import { spokenTimeRemaining } from './time';

const cardNames = defineMessages({
  expand: { id: 'qjhMQh', defaultMessage: 'Expand {trainName}, {status}' },
  collapse: { id: 'GJReC2', defaultMessage: 'Collapse {trainName}, {status}' },
  open: { id: 'rhaxH9', defaultMessage: 'Open {trainName}, {status}' },
  none: { id: '/+jiG4', defaultMessage: '{trainName}, {status}' },
});

const messages = defineMessages({
  countdown: { id: 'RAutrc', defaultMessage: '{time} left in the Zelvane' },
  incoming: { id: 'Gq2Gx8', defaultMessage: 'Incoming' },
  incomingTimed: { id: '16iIaq', defaultMessage: 'Incoming, {timeRemaining} remaining' },
  level: { id: 'R1rOcp', defaultMessage: 'Level {level}' },
  levelTimed: { id: 'aLI4/2', defaultMessage: 'Level {level}, {timeRemaining} remaining' },
  progress: { id: 'jq/kUE', defaultMessage: 'Level {level}, {progressPercentage}% complete' },
  progressTimed: {
    id: 'oUiviu',
    defaultMessage: 'Level {level}, {progressPercentage}% complete, {timeRemaining} remaining',
  },
  sharedRecord: { id: 'dDgyFm', defaultMessage: 'All-time Shared record shattered!' },
  record: { id: 'Gin9aa', defaultMessage: 'All-time record shattered!' },
  levelUp: { id: 'YdHZ4f', defaultMessage: 'Level {completedLevel} complete!' },
  merging: { id: 'aRLWI3', defaultMessage: 'Shared Zelvane started!' },
  otherRecord: { id: '/v9/XI', defaultMessage: "{channelName}'s new all-time Shared record!" },
  rewards: { id: 'cpkVmC', defaultMessage: 'Zelvane Chests on the way!' },
});

export const countdownAccessibleName = (intl: IntlShape, time: string): string =>
  intl.formatMessage(messages.countdown, { time });

export const zelvaneAccessibleName = (
  intl: IntlShape,
  action: 'expand' | 'collapse' | 'open' | undefined,
  trainName: string,
  status: string,
): string => intl.formatMessage(cardNames[action ?? 'none'], { trainName, status });

interface ZelvaneStatus {
  approaching?: boolean;
  level?: number;
  percent?: number;
  secondsRemaining?: number;
}

export function zelvaneStatusText(intl: IntlShape, status: ZelvaneStatus): string {
  const { approaching, level = 0, percent } = status;
  const timeRemaining = spokenTimeRemaining(intl, status.secondsRemaining);
  const running = percent === undefined ? 'level' : 'progress';
  const kind = approaching ? 'incoming' : running;
  const values = { level, timeRemaining, progressPercentage: Math.floor(percent ?? 0) };
  return intl.formatMessage(messages[timeRemaining ? (`${kind}Timed` as const) : kind], values);
}

export const athReachedCelebrationAccessibleName = (intl: IntlShape, shared: boolean): string =>
  intl.formatMessage(shared ? messages.sharedRecord : messages.record);

export const levelUpCelebrationAccessibleName = (intl: IntlShape, completedLevel: number): string =>
  intl.formatMessage(messages.levelUp, { completedLevel });

export const mergingAccessibleName = (intl: IntlShape): string => intl.formatMessage(messages.merging);

export const otherChannelAthReachedAccessibleName = (intl: IntlShape, channelName: string): string =>
  intl.formatMessage(messages.otherRecord, { channelName });

export const rewardsDistributingAccessibleName = (intl: IntlShape): string =>
  intl.formatMessage(messages.rewards);
