import { StyleSheet, View } from 'react-native';
import { type OnScreenImpression, spacing } from '#app/components';
import { useNow } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import type { CommunityGoal } from '../model';
import type { PointsWallet } from '../reward-center';
import { CommunityGoalCheckout } from './checkout';
import { GoalRow } from './goal-row';
import { contributionMathOf } from './rules';
import { useCommunityGoals } from './use-community-goals';

const CLOCK_TICK_MS = 60_000;

const styles = StyleSheet.create({
  section: { gap: spacing.s0100, paddingHorizontal: spacing.s0100, paddingBottom: spacing.s0150 },
});

/** The props of the goals section. Its rows register their rectangles relative to the section's top. */
interface GoalsSectionProps extends Pick<OnScreenImpression, 'registerRect' | 'unregister'> {
  goals: readonly CommunityGoal[];
  points: PointsWallet;
  viewId: string;
}

function GoalsSection({ goals, points, viewId, ...impressions }: GoalsSectionProps) {
  const { id: channelId, viewer } = useChannel();
  const { checkout, submitting, tallyOf, selectGoal, contribute, close } = useCommunityGoals(
    viewId,
    points.balance,
  );
  const nowMs = useNow(CLOCK_TICK_MS);
  const openGoal = goals.find(({ id }) => id === checkout?.goalId);
  return (
    <>
      <View style={styles.section} testID="tray-community-goals">
        {goals.map((goal) => (
          <GoalRow key={goal.id} goal={goal} nowMs={nowMs} onSelect={selectGoal} {...impressions} />
        ))}
      </View>
      {checkout && openGoal && (
        <CommunityGoalCheckout
          visible={checkout.isOpen}
          onClose={close}
          goal={openGoal}
          isBroadcaster={viewer.id === channelId}
          math={contributionMathOf(openGoal, tallyOf(openGoal), points.balance)}
          points={points}
          submitting={submitting}
          error={checkout.error}
          onContribute={(amount, isMax) => void contribute(openGoal, amount, isMax)}
        />
      )}
    </>
  );
}

/** The channel's community goals in the points tray, with their checkout. */
export function TrayCommunityGoalsSection(props: GoalsSectionProps) {
  const { id, viewer } = useChannel();
  return props.goals.length > 0 ? <GoalsSection key={`${viewer.id}:${id}`} {...props} /> : null;
}
