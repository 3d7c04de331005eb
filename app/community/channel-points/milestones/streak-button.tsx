import { useIntl } from 'react-intl';
import { Button } from '#app/components';
import {
  MilestoneShareStatus,
  useWatchStreakRecoverySecondsRemaining,
  type WatchStreakData,
} from '../streaks';
import type { StreakActions } from './streak-actions';
import { streakMessages as messages } from './streak-texts';

/** The button that a streak calls for, if any. */
export function streakButtonOf(streak: WatchStreakData, isLive: boolean, secondsToSave: number | null) {
  if (streak.isSuspended) {
    if (isLive) return null;
    return streak.missedBroadcastIDs.length > 0 && secondsToSave !== 0 ? 'save' : 'learnMore';
  }
  const status = streak.milestone?.shareStatus;
  if (status === MilestoneShareStatus.SHARED) return 'shared';
  return status === MilestoneShareStatus.CAN_SHARE ? 'share' : null;
}

interface WatchStreakFooterButtonProps {
  streak: WatchStreakData;
  isLive: boolean;
  actions: StreakActions;
  testID: string;
}

export function WatchStreakFooterButton({ streak, isLive, actions, testID }: WatchStreakFooterButtonProps) {
  const { formatMessage } = useIntl();
  const kind = streakButtonOf(streak, isLive, useWatchStreakRecoverySecondsRemaining(streak.expiresAt));
  if (!kind) return null;
  const { onShare, onSaveStreak, onLearnMore, isSharing } = actions;
  return (
    <Button
      size="small"
      disabled={kind === 'shared' || (kind === 'share' && isSharing)}
      onPress={{ share: onShare, shared: onShare, save: onSaveStreak, learnMore: onLearnMore }[kind]}
      testID={testID}
    >
      {formatMessage(messages[kind])}
    </Button>
  );
}
