import { useIntl } from 'react-intl';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  CoreImage,
  CoreText,
  defineMessages,
  IconLock,
  IconNotificationInfo,
  IconNotificationSuccess,
  IconUnlock,
  ProgressBar,
  spacing,
  useFormatTime,
  useTheme,
} from '#app/components';
import { RewardCenterSheet } from '../reward-center';
import type { WeeklyRewardsData, WeeklyRewardTier } from '../weekly';
import { ChannelPointsLabel } from './channel-points-label';
import { cardStyleOf, layout } from './styles';
import { WeeklyProgressCopy, weeklyMessages } from './weekly-footer';
import { WeeklyRewardsProgressRing } from './weekly-ring';

const TEST_ID = 'weekly-rewards-menu';
const WIDE_HERO_WIDTH = 400;
/** The least percentage of the first level's bar, which must never look empty. */
const STARTING_PERCENT = 5;

const messages = defineMessages({
  weeks: {
    id: 'WeeklyRewards.weeks',
    defaultMessage: '{weeks, plural, =0 {Earn your first reward} one {# week earned} other {# weeks earned}}',
  },
  level: { id: 'WeeklyRewards.level', defaultMessage: 'Level {level, number}' },
  progress: { id: 'WeeklyRewards.levelProgress', defaultMessage: 'Level {level, number} progress' },
  completed: { id: 'WeeklyRewards.completed', defaultMessage: 'Completed' },
  unlocked: { id: 'WeeklyRewards.unlocked', defaultMessage: 'Unlocked' },
  locked: { id: 'WeeklyRewards.locked', defaultMessage: 'Locked' },
  reset: {
    id: 'WeeklyRewards.resetNote',
    defaultMessage: 'Rewards upgrade weekly every {dayOfWeek} at {time}. Event ends on {endDate}',
  },
});

const STATUS_ICONS = { completed: IconNotificationSuccess, unlocked: IconUnlock, locked: IconLock };

const styles = StyleSheet.create({
  wideHero: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0150 },
  tallHero: { alignItems: 'center', gap: spacing.s0150 },
  tallCopy: { alignItems: 'center', gap: spacing.s0025 },
  badge: { width: 20, height: 20 },
  note: { flexDirection: 'row', gap: spacing.s0075 },
});

/** A level's status, and the percentage of its bar: null for a locked level, which has none. */
export function levelProgressOf(level: number, weekly: WeeklyRewardsData) {
  const index = level - 1;
  const { currentTierIndex, hasEarnedThisWeek, visitCount, daysRequired } = weekly;
  if (index > currentTierIndex) return { status: 'locked', percent: null } as const;
  if (index < currentTierIndex || hasEarnedThisWeek) return { status: 'completed', percent: 100 } as const;
  const percent = index === 0 && visitCount === 0 ? STARTING_PERCENT : (visitCount / daysRequired) * 100;
  return { status: 'unlocked', percent } as const;
}

function RewardLevelRow({ tier, weekly }: { tier: WeeklyRewardTier; weekly: WeeklyRewardsData }) {
  const { formatMessage } = useIntl();
  const level = tier.tier;
  const testID = `${TEST_ID}-level-${level}`;
  const { status, percent } = levelProgressOf(level, weekly);
  const StatusIcon = STATUS_ICONS[status];
  return (
    <View style={cardStyleOf(useTheme())} testID={testID}>
      <View style={layout.row}>
        <StatusIcon
          size={16}
          fillColor={status === 'completed' ? 'fillSuccess' : 'textAlt2'}
          title={formatMessage(messages[status])}
        />
        <View style={layout.copy}>
          <CoreText color={status === 'locked' ? 'alt-2' : 'base'}>
            {formatMessage(messages.level, { level })}
          </CoreText>
        </View>
        {tier.badgeImage && (
          <CoreImage src={tier.badgeImage} alt="" style={styles.badge} testID={`${testID}-badge`} />
        )}
        <ChannelPointsLabel channelPoints={tier.channelPoints} testID={`${testID}-points`} />
      </View>
      {percent !== null && (
        <ProgressBar
          size="sm"
          value={percent}
          status={status === 'completed' ? 'success' : 'default'}
          accessibilityLabel={formatMessage(messages.progress, { level })}
          testID={`${testID}-progress`}
        />
      )}
    </View>
  );
}

function WeeklyRewardsResetNote({ weekly }: { weekly: WeeklyRewardsData }) {
  const intl = useIntl();
  const formatTime = useFormatTime();
  const { firstWeekResetDate, eventEndDate } = weekly;
  if (!firstWeekResetDate || !eventEndDate) return null;
  return (
    <View style={styles.note} testID={`${TEST_ID}-reset-note`}>
      <IconNotificationInfo size={16} fillColor="textAlt2" />
      <View style={layout.copy}>
        <CoreText type="caption" color="alt-2">
          {intl.formatMessage(messages.reset, {
            dayOfWeek: intl.formatDate(firstWeekResetDate, { weekday: 'long' }),
            time: formatTime(firstWeekResetDate),
            endDate: intl.formatDate(eventEndDate, { month: 'long', day: 'numeric' }),
          })}
        </CoreText>
      </View>
    </View>
  );
}

interface WeeklyRewardsMenuProps {
  weekly: WeeklyRewardsData;
  visible: boolean;
  onClose(): void;
}

export function WeeklyRewardsMenu({ weekly, visible, onClose }: WeeklyRewardsMenuProps) {
  const { formatMessage } = useIntl();
  const isWide = useWindowDimensions().width >= WIDE_HERO_WIDTH;
  return (
    <RewardCenterSheet
      visible={visible}
      title={formatMessage(weeklyMessages.title)}
      onClose={onClose}
      testID={TEST_ID}
    >
      <View style={isWide ? styles.wideHero : styles.tallHero}>
        <WeeklyRewardsProgressRing weekly={weekly} size={100} strokeWidth={8} />
        <View style={isWide ? layout.copy : styles.tallCopy}>
          <CoreText bold>{formatMessage(messages.weeks, { weeks: weekly.accumulatedWeeks })}</CoreText>
          <WeeklyProgressCopy weekly={weekly} />
        </View>
      </View>
      <View style={layout.list}>
        {weekly.tiers.map((tier) => (
          <RewardLevelRow key={tier.tier} tier={tier} weekly={weekly} />
        ))}
      </View>
      <WeeklyRewardsResetNote weekly={weekly} />
    </RewardCenterSheet>
  );
}
