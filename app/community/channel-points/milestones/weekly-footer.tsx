import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { CoreText, defineMessages, ForwardIcon, Interactable } from '#app/components';
import type { WeeklyRewardsData } from '../weekly';
import { layout } from './styles';
import { WeeklyRewardsProgressRing } from './weekly-ring';

export const weeklyMessages = defineMessages({
  title: { id: 'WeeklyRewards.title', defaultMessage: 'Weekly Rewards' },
  visits: {
    id: 'WeeklyRewards.visits',
    defaultMessage: '{visited, number} of {required, plural, one {# day} other {# days}} this week',
  },
  remaining: {
    id: 'WeeklyRewards.remaining',
    defaultMessage:
      "Visit on {remaining, plural, one {# more day} other {# more days}} to earn this week's reward",
  },
  earned: { id: 'WeeklyRewards.earned', defaultMessage: "You earned this week's reward!" },
});

/** The week's visits and what is still needed, in two lines. */
export function WeeklyProgressCopy({ weekly }: { weekly: WeeklyRewardsData }) {
  const { formatMessage } = useIntl();
  const required = weekly.daysRequired;
  const visited = Math.min(weekly.visitCount, required);
  return (
    <>
      <CoreText type="caption">{formatMessage(weeklyMessages.visits, { visited, required })}</CoreText>
      <CoreText type="caption" color="alt-2">
        {weekly.hasEarnedThisWeek || visited === required
          ? formatMessage(weeklyMessages.earned)
          : formatMessage(weeklyMessages.remaining, { remaining: required - visited })}
      </CoreText>
    </>
  );
}

export function WeeklyRewardsFooter({ weekly, onPress }: { weekly: WeeklyRewardsData; onPress(): void }) {
  const { formatMessage } = useIntl();
  return (
    <Interactable accessibilityRole="button" onPress={onPress} testID="weekly-rewards-footer">
      <View style={layout.footer}>
        <WeeklyRewardsProgressRing weekly={weekly} size={61} strokeWidth={4} />
        <View style={layout.copy}>
          <CoreText bold>{formatMessage(weeklyMessages.title)}</CoreText>
          <WeeklyProgressCopy weekly={weekly} />
        </View>
        <ForwardIcon size={20} fillColor="textAlt2" />
      </View>
    </Interactable>
  );
}
