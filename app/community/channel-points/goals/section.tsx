import { StyleSheet, View } from 'react-native';
import { type OnScreenImpression, spacing } from '#app/components';
import { useNow } from '#app/platform';
import type { CommunityGoal } from '../model';
import { GoalRow } from './goal-row';
import { useSelectGoal } from './use-goal-checkout';

const CLOCK_TICK_MS = 60_000;

const styles = StyleSheet.create({
  section: { gap: spacing.s0100, paddingHorizontal: spacing.s0100, paddingBottom: spacing.s0150 },
});

/** The rows register their rectangles relative to the section's top. */
interface GoalsSectionProps extends Pick<OnScreenImpression, 'registerRect' | 'unregister'> {
  goals: readonly CommunityGoal[];
  pointsBalance: number | null;
  viewId: string;
}

/** The channel's community goals in the points tray. A tap opens `CommunityGoalSheet`. */
export function TrayCommunityGoalsSection(props: GoalsSectionProps) {
  const { goals, pointsBalance, viewId, ...impressions } = props;
  const selectGoal = useSelectGoal(viewId, pointsBalance);
  const nowMs = useNow(CLOCK_TICK_MS);
  if (goals.length === 0) return null;
  return (
    <View style={styles.section} testID="tray-community-goals">
      {goals.map((goal) => (
        <GoalRow key={goal.id} goal={goal} nowMs={nowMs} onSelect={selectGoal} {...impressions} />
      ))}
    </View>
  );
}
