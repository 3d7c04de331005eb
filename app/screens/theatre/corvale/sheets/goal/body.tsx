import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, formatCompactNumber, spacing } from '#app/components';
import { toCreatorGoalContributionType } from '#app/pubsub';
import type { CorvaleCreatorGoal } from '../../stores';
import { CorvaleSubscribeGlow } from './glow';

const GLOW_SIZE = 47;
const MAX_LINES = 3;

const titles = defineMessages({
  SUBS: { id: 'GoalSheet.subs', defaultMessage: 'Sub Goal: {current} / {target}' },
  NEW_SUBS: { id: 'GoalSheet.newSubs', defaultMessage: 'New Subs Goal: {current} / {target}' },
  SUB_POINTS: { id: 'GoalSheet.subPoints', defaultMessage: 'Sub Points Goal: {current} / {target}' },
  NEW_SUB_POINTS: {
    id: 'GoalSheet.newSubPoints',
    defaultMessage: 'New Sub Points Goal: {current} / {target}',
  },
  FOLLOWERS: { id: 'GoalSheet.followers', defaultMessage: 'Follower Goal: {current} / {target}' },
  NEW_ZIBS: { id: 'GoalSheet.zibs', defaultMessage: 'Zibs Goal: {current} / {target}' },
  NEW_CHEERERS: { id: 'GoalSheet.cheerers', defaultMessage: 'Cheers Goal: {current} / {target}' },
  unknown: { id: 'GoalSheet.unknown', defaultMessage: 'Goal: {current} / {target}' },
});

interface BodyProps {
  goal: CorvaleCreatorGoal;
  callToAction: ReactNode;
  testID: string;
}

export function CorvaleCreatorGoalSheetBody({ goal, callToAction, testID }: BodyProps) {
  const intl = useIntl();
  const title = titles[toCreatorGoalContributionType(goal.contributionType) ?? 'unknown'];
  return (
    <View style={styles.row} testID={testID}>
      <CorvaleSubscribeGlow size={GLOW_SIZE} testID={`${testID}-glow`} />
      <View style={styles.column}>
        <CoreText type="heading" bold numberOfLines={MAX_LINES} testID={`${testID}-title`}>
          {intl.formatMessage(title, {
            current: formatCompactNumber(intl, goal.currentContributions),
            target: formatCompactNumber(intl, goal.targetContributions),
          })}
        </CoreText>
        {goal.description ? (
          <CoreText color="alt-2" numberOfLines={MAX_LINES} testID={`${testID}-description`}>
            {goal.description}
          </CoreText>
        ) : null}
        {callToAction && <View style={goal.description ? styles.apart : null}>{callToAction}</View>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.s0100 },
  column: { flex: 1, alignItems: 'flex-start', gap: spacing.s0100 },
  apart: { marginTop: spacing.s0100 },
});
