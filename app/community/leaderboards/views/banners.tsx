import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, formatMonthName, ProgressBar, spacing } from '#app/components';
import { type BannerGoal, type GiftBadgeProgress, progressFraction, type VelparGoal } from '../goals';
import { Art } from './art';
import { type GoalActions, GoalCTA } from './goal-cta';
import { progressPercentText, Summary } from './summary';

const goalTitles = defineMessages({
  FOLLOWERS: { id: 'CreatorGoalBanner.followers', defaultMessage: 'Follower goal' },
  SUBS: { id: 'CreatorGoalBanner.subs', defaultMessage: 'Sub goal' },
  NEW_SUBS: { id: 'CreatorGoalBanner.newSubs', defaultMessage: 'New subs goal' },
  SUB_POINTS: { id: 'CreatorGoalBanner.subPoints', defaultMessage: 'Sub points goal' },
  NEW_SUB_POINTS: { id: 'CreatorGoalBanner.newSubPoints', defaultMessage: 'New sub points goal' },
  NEW_ZIBS: { id: 'CreatorGoalBanner.zibs', defaultMessage: 'Zibs goal' },
  NEW_CHEERERS: { id: 'CreatorGoalBanner.cheerers', defaultMessage: 'Cheerer goal' },
});

const messages = defineMessages({
  count: { id: 'CreatorGoalBanner.count', defaultMessage: '{current, number} / {target, number}' },
  reached: { id: 'CreatorGoalBanner.reached', defaultMessage: 'Goal reached!' },
  velpar: { id: 'VelparBanner.title', defaultMessage: 'Velpar level {level}' },
  velparMonth: { id: 'VelparBanner.titleWithMonth', defaultMessage: 'Velpar level {level} in {month}' },
  points: { id: 'VelparBanner.points', defaultMessage: '{current, number} / {target, number} points' },
  nextBadge: {
    id: 'GiftBadgeProgressBanner.title',
    defaultMessage: '{count, plural, one {# more gift} other {# more gifts}} to your next badge',
  },
});

interface ProgressBannerProps {
  title: string;
  count: string;
  fraction: number;
  isDone?: boolean;
  leading?: ReactNode;
  trailing?: ReactNode;
  testID: string;
}

function ProgressBanner({ title, count, fraction, isDone, leading, trailing, testID }: ProgressBannerProps) {
  const intl = useIntl();
  return (
    <View style={styles.row} testID={testID}>
      <Summary title={title} subtitle={count} parts={[progressPercentText(intl, 100 * fraction)]}>
        {leading}
        <View style={styles.column}>
          <View style={styles.row}>
            <View style={styles.title}>
              <CoreText bold numberOfLines={1} adjustsFontSizeToFit>
                {title}
              </CoreText>
            </View>
            <CoreText type="caption" color={isDone ? 'success' : 'alt'} tabularNums>
              {count}
            </CoreText>
          </View>
          <View aria-hidden>
            <ProgressBar value={100 * fraction} size="sm" borderRadius="rounded" />
          </View>
        </View>
      </Summary>
      {trailing}
    </View>
  );
}

export function CreatorGoalBanner(props: BannerGoal & GoalActions) {
  const { contributionType, currentContributions: current, targetContributions: target } = props;
  const { formatMessage } = useIntl();
  const isDone = props.achieved || (target > 0 && current >= target);
  return (
    <ProgressBanner
      title={formatMessage(goalTitles[contributionType])}
      count={formatMessage(isDone ? messages.reached : messages.count, { current, target })}
      fraction={isDone ? 1 : progressFraction(current, target)}
      isDone={isDone}
      trailing={<GoalCTA {...props} />}
      testID={`creator-goal-banner-${props.goalID}`}
    />
  );
}

export function VelparBanner({ velpar }: { velpar: VelparGoal }) {
  const intl = useIntl();
  const { formatMessage } = intl;
  const month = formatMonthName(intl, velpar.currentMonth ?? 0);
  const level = velpar.widgetLevel === 'level2' ? 2 : 1;
  return (
    <ProgressBanner
      title={formatMessage(month ? messages.velparMonth : messages.velpar, { level, month })}
      count={formatMessage(messages.points, {
        current: velpar.currentPoints,
        target: velpar.pointsThreshold,
      })}
      fraction={velpar.progressFraction}
      isDone={velpar.progressFraction === 1}
      testID="velpar-banner"
    />
  );
}

interface GiftBadgeProgressBannerProps {
  giftBadge: GiftBadgeProgress;
  currentBadgeURL: string | undefined;
  nextBadgeURL: string | undefined;
}

export function GiftBadgeProgressBanner({
  giftBadge,
  currentBadgeURL,
  nextBadgeURL,
}: GiftBadgeProgressBannerProps) {
  const { formatMessage } = useIntl();
  const badge = (url: string | undefined) => (url ? <Art src={url} size={24} /> : null);
  return (
    <ProgressBanner
      title={formatMessage(messages.nextBadge, { count: giftBadge.giftsRemaining })}
      count={formatMessage(messages.count, {
        current: giftBadge.currentGiftCount,
        target: giftBadge.nextBadgeThreshold,
      })}
      fraction={giftBadge.progressFraction}
      leading={badge(currentBadgeURL)}
      trailing={badge(nextBadgeURL)}
      testID="gift-badge-progress-banner"
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
  column: { flex: 1, gap: spacing.s0050 },
  title: { flex: 1 },
});
