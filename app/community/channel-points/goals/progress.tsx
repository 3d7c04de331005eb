import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  BounceLoop,
  CoreImage,
  CoreText,
  defineMessages,
  formatWholeNumber,
  ProgressBar,
  spacing,
} from '#app/components';
import type { CommunityGoal } from '../model';
import { goalPercentOf, selectGoalImageURL } from './rules';

const messages = defineMessages({
  raised: { id: 'CommunityGoal.raised', defaultMessage: '{pct}% raised' },
  points: { id: 'CommunityGoal.points', defaultMessage: '{contributed} of {total} points' },
  label: { id: 'CommunityGoal.label', defaultMessage: '{pct}% raised, {contributed} of {total} points.' },
  describedLabel: {
    id: 'CommunityGoal.describedLabel',
    defaultMessage: '{description}. {pct}% raised, {contributed} of {total} points.',
  },
});

const styles = StyleSheet.create({
  column: { width: '100%', alignItems: 'center', gap: spacing.s0100 },
  icon: { width: 72, height: 72 },
  bar: { width: '100%', gap: spacing.s0050 },
  figures: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
});

const figuresOf = (intl: IntlShape, goal: CommunityGoal) => ({
  pct: goalPercentOf(goal),
  contributed: formatWholeNumber(intl, goal.pointsContributed),
  total: formatWholeNumber(intl, goal.amountNeeded),
});

/** A goal's description and progress, for screen readers. */
export const goalAccessibilityLabel = (intl: IntlShape, goal: CommunityGoal): string =>
  intl.formatMessage(goal.description ? messages.describedLabel : messages.label, {
    ...figuresOf(intl, goal),
    description: goal.description,
  });

function GoalIcon({ goal, bounce }: { goal: CommunityGoal; bounce: boolean }) {
  const url = selectGoalImageURL(goal);
  if (!url) return null;
  const image = <CoreImage src={url} alt={goal.title} resizeMode="contain" style={styles.icon} />;
  return bounce ? <BounceLoop testID="community-goal-icon">{image}</BounceLoop> : image;
}

/** A goal's image above its progress bar. The image bounces once the target is reached. */
export function CommunityGoalProgress({ goal, testID }: { goal: CommunityGoal; testID: string }) {
  const intl = useIntl();
  const figures = figuresOf(intl, goal);
  const isReached = figures.pct >= 100;
  const raised = intl.formatMessage(messages.raised, figures);
  return (
    <View style={styles.column} testID={testID}>
      <GoalIcon goal={goal} bounce={isReached} />
      <View style={styles.bar}>
        <ProgressBar
          value={Math.min(100, figures.pct)}
          status={isReached ? 'success' : 'default'}
          borderRadius="rounded"
          accessibilityLabel={raised}
        />
        <View style={styles.figures}>
          <CoreText bold>{raised}</CoreText>
          <CoreText color="alt-2">{intl.formatMessage(messages.points, figures)}</CoreText>
        </View>
      </View>
    </View>
  );
}
