import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  CoreText,
  createThemeStyles,
  defineMessages,
  IconWhatsHot,
  loadFailureMessages,
  ProgressBar,
  spacing,
  Title,
  useTheme,
} from '#app/components';
import { useChannel } from '#app/theatre-session';
import { RewardCenterSheet } from '../reward-center';
import type { WatchStreakData } from '../streaks';
import { ChannelPointsLabel } from './channel-points-label';
import { useStreakActions } from './streak-actions';
import { WatchStreakFooterButton } from './streak-button';
import { WatchStreakSummary } from './streak-footer';
import { milestoneProgressOf } from './streak-subtitles';
import { streakMessages } from './streak-texts';
import { cardStyleOf, layout } from './styles';

const TEST_ID = 'watch-streak-menu';

const messages = defineMessages({
  milestone: { id: 'WatchStreakMenu.milestone', defaultMessage: 'Milestone' },
  target: {
    id: 'WatchStreakMenu.target',
    defaultMessage: '{target, plural, one {# stream} other {# streams}} in a row',
  },
  about: { id: 'WatchStreakMenu.about', defaultMessage: 'How it works' },
  rules: {
    id: 'WatchStreakMenu.rules',
    defaultMessage:
      "Each of {channel}'s streams that you watch in a row adds to your streak, and milestones pay extra points. If you miss a stream, watch again before the time runs out to save your streak.",
  },
  guide: { id: 'WatchStreakMenu.guide', defaultMessage: 'Read the guide' },
});

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    count: { justifyContent: 'center' },
    divider: { height: 1, marginVertical: spacing.s0100, backgroundColor: colors.borderBase },
    disabled: { opacity: 0.5 },
  }),
);

interface MilestoneCardProps {
  count: number;
  threshold: number;
  copoBonus: number;
  disabled: boolean;
}

function WatchStreakMilestoneCard({ count, threshold, copoBonus, disabled }: MilestoneCardProps) {
  const theme = useTheme();
  const { target, bonus, isReached } = milestoneProgressOf(count, threshold, copoBonus);
  const label = useIntl().formatMessage(messages.target, { target });
  return (
    <View
      style={[cardStyleOf(theme), disabled && stylesOf(theme).disabled]}
      aria-disabled={disabled}
      testID={`${TEST_ID}-milestone`}
    >
      <View style={layout.row}>
        <View style={layout.copy}>
          <CoreText>{label}</CoreText>
        </View>
        <ChannelPointsLabel channelPoints={bonus} testID={`${TEST_ID}-bonus`} />
      </View>
      <ProgressBar
        size="sm"
        value={Math.min(100, (count / target) * 100)}
        status={isReached ? 'success' : 'default'}
        accessibilityLabel={label}
      />
    </View>
  );
}

interface WatchStreakMenuProps {
  streak: WatchStreakData;
  visible: boolean;
  onClose(): void;
}

export function WatchStreakMenu({ streak, visible, onClose }: WatchStreakMenuProps) {
  const { formatMessage, formatNumber } = useIntl();
  const theme = useTheme();
  const styles = stylesOf(theme);
  const { isLive, displayName } = useChannel();
  const actions = useStreakActions(streak, 'expanded_modal');
  const { milestone } = streak;
  return (
    <RewardCenterSheet
      visible={visible}
      title={formatMessage(streakMessages.name)}
      onClose={onClose}
      testID={TEST_ID}
    >
      <View style={[layout.row, styles.count]} aria-hidden>
        <IconWhatsHot size={40} fillColor="fillWarn" />
        <Title size="display">{milestone ? formatNumber(milestone.count) : '--'}</Title>
      </View>
      <View style={[layout.row, cardStyleOf(theme)]}>
        <View style={layout.copy}>
          <WatchStreakSummary streak={streak} showResetIcon={milestone?.hasReset} testID={TEST_ID} />
        </View>
        {milestone ? (
          <WatchStreakFooterButton
            streak={streak}
            isLive={isLive}
            actions={actions}
            testID={`${TEST_ID}-button`}
          />
        ) : (
          <Button size="small" onPress={streak.refetch} testID={`${TEST_ID}-retry`}>
            {formatMessage(loadFailureMessages.retry)}
          </Button>
        )}
      </View>
      <View style={layout.list}>
        {milestone && (
          <>
            <CoreText bold accessibilityRole="header">
              {formatMessage(messages.milestone)}
            </CoreText>
            <WatchStreakMilestoneCard
              count={milestone.count}
              threshold={streak.threshold}
              copoBonus={milestone.copoBonus}
              disabled={streak.isSuspended}
            />
            <View style={styles.divider} />
          </>
        )}
        <CoreText bold accessibilityRole="header">
          {formatMessage(messages.about)}
        </CoreText>
        <CoreText color="alt-2">{formatMessage(messages.rules, { channel: displayName })}</CoreText>
        <Button variant="text" onPress={actions.onLearnMore} testID={`${TEST_ID}-guide`}>
          {formatMessage(messages.guide)}
        </Button>
      </View>
    </RewardCenterSheet>
  );
}
