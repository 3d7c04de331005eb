import { Children } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, formatDuration, IconChannelPoints } from '#app/components';
import { useWatchStreakRecoverySecondsRemaining, type WatchStreakData } from '../streaks';
import { streakMessages as messages } from './streak-texts';

const DEFAULT_BONUS = 350;
const DEFAULT_THRESHOLD = 3;

const styles = StyleSheet.create({
  pieces: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
});

/** How far a streak is from its next milestone, with defaults for what the service left out. */
export function milestoneProgressOf(count: number, threshold: number, copoBonus: number) {
  const target = threshold || DEFAULT_THRESHOLD;
  return {
    target,
    bonus: copoBonus || DEFAULT_BONUS,
    isReached: threshold > 0 && count === threshold,
    remaining: Math.max(0, target - count),
  };
}

interface SubtitleProps {
  streak: WatchStreakData;
  testID: string;
}

export function WatchStreakFooterSubtitle({ streak: { milestone, threshold }, testID }: SubtitleProps) {
  const { formatMessage } = useIntl();
  const progress = milestone && milestoneProgressOf(milestone.count, threshold, milestone.copoBonus);
  const pieces = progress
    ? formatMessage(progress.isReached ? messages.reached : messages.remaining, {
        remaining: progress.remaining,
        bonus: progress.bonus,
        points: () => (
          <IconChannelPoints size={13} fillColor="textAlt2" title={formatMessage(messages.points)} />
        ),
      })
    : formatMessage(messages.calculating);
  return (
    <View style={styles.pieces} testID={testID}>
      {Children.map(pieces, (piece) =>
        typeof piece === 'string' ? (
          <CoreText type="caption" color="alt-2">
            {piece}
          </CoreText>
        ) : (
          piece
        ),
      )}
    </View>
  );
}

export function SuspendedWatchStreakFooterSubtitle(
  props: SubtitleProps & { isLive: boolean; channelDisplayName: string },
) {
  const { streak, isLive, channelDisplayName: channel, testID } = props;
  const intl = useIntl();
  const count = streak.milestone?.count;
  const seconds = useWatchStreakRecoverySecondsRemaining(streak.expiresAt);
  if (!count || !channel || !seconds) return null;
  const duration = formatDuration(intl, seconds, { largestUnit: 'hour' });
  return (
    <CoreText type="caption" color={isLive ? undefined : 'alt-2'} testID={testID}>
      {isLive
        ? intl.formatMessage(messages.saveLive, { count })
        : intl.formatMessage(messages.saveOffline, { channel, duration })}
    </CoreText>
  );
}
