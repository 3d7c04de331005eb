import { useApolloClient, useQuery } from '@apollo/client/react';
import { useCallback, useState } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
import { newUUIDv4, noop, useLatestRef } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { CHANNEL_POINTS_MUTATION_OPTIONS, type CommunityGoal } from '../model';
import { usePointsEvents, usePointsSpend } from '../spending';
import { allowanceOf } from './rules';

const USER_POINTS_CONTRIBUTION_QUERY = graphql(`
  query UserPointsContribution($channelLogin: String!) {
    user(login: $channelLogin) {
      id
      channel {
        id
        self { id communityPoints { goalContributions { goal { id } userPointsContributedThisStream } } }
      }
    }
  }
`);

const CONTRIBUTE_COMMUNITY_GOAL_MUTATION = graphql(`
  mutation ContributeCommunityGoal($input: ContributeCommunityPointsCommunityGoalInput!) {
    contributeCommunityPointsCommunityGoal(input: $input) { error { code } }
  }
`);

/** The points that the viewer has given during this stream, by goal id. */
type Tally = ReadonlyMap<string, number>;

function selectUserGoalContributions(
  answer: DocumentType<typeof USER_POINTS_CONTRIBUTION_QUERY> | undefined,
): Tally {
  const entries = answer?.user?.channel?.self?.communityPoints?.goalContributions ?? [];
  return new Map(
    entries.flatMap(({ goal, userPointsContributedThisStream }) =>
      goal?.id ? [[goal.id, userPointsContributedThisStream ?? 0] as const] : [],
    ),
  );
}

/** Names a goal in an analytics event. */
export const goalEventProps = (goal: CommunityGoal) => ({
  reward_id: goal.id,
  reward_type: 'CommunityChallenge',
  reward_type_detail: String(goal.pointsContributed),
});

interface Checkout {
  goalId: string;
  /** Whether the sheet is open. False while it closes. */
  isOpen: boolean;
  transactionId: string;
  hasFailed: boolean;
}

/** The state of the goal checkout, and the viewer's tallies. Remount its caller for another channel or viewer. */
export function useCommunityGoals(viewId: string, balance: number | null) {
  const client = useApolloClient();
  const { id: channelID, login, viewer } = useChannel();
  const { trackSelect, trackSpend } = usePointsEvents(viewId);
  const { spend, isSpending } = usePointsSpend();
  const [checkout, setCheckout] = useState<Checkout | null>(null);
  const [localTally, setLocalTally] = useState<Tally>(new Map());
  const { data, refetch } = useQuery(USER_POINTS_CONTRIBUTION_QUERY, {
    variables: { channelLogin: login },
    fetchPolicy: 'no-cache',
    skip: !viewer.id,
  });
  const serverTally = selectUserGoalContributions(data);
  // The server's tally is ahead of the local one after a lost response.
  const tallyOf = ({ id }: CommunityGoal) => Math.max(localTally.get(id) ?? 0, serverTally.get(id) ?? 0);

  const latest = useLatestRef({ balance: balance ?? 0, tallyOf });
  const selectGoal = useCallback(
    (goal: CommunityGoal) => {
      const { current } = latest;
      const transactionId = newUUIDv4();
      trackSelect({
        ...goalEventProps(goal),
        transaction_uuid: transactionId,
        is_available: goal.status === 'STARTED',
        is_eligible: current.balance > 0 && allowanceOf(goal, current.tallyOf(goal)) > 0,
        reward_cost: goal.smallContribution,
        user_points_balance: current.balance,
        content_update_enabled: false,
      });
      setCheckout({ goalId: goal.id, isOpen: true, transactionId, hasFailed: false });
    },
    [latest, trackSelect],
  );

  async function contribute(goal: CommunityGoal, amount: number, contributedMax: boolean): Promise<boolean> {
    if (!channelID || !checkout || amount <= 0) return false;
    const { transactionId } = checkout;
    const raisedTally = tallyOf(goal) + amount;
    const outcome = await spend({
      key: transactionId,
      transactionId,
      async send(transactionID) {
        try {
          const response = await client.mutate({
            mutation: CONTRIBUTE_COMMUNITY_GOAL_MUTATION,
            variables: { input: { channelID, goalID: goal.id, amount, transactionID } },
            ...CHANNEL_POINTS_MUTATION_OPTIONS,
          });
          return response.data?.contributeCommunityPointsCommunityGoal;
        } catch (error) {
          // The points may be spent although the response was lost. The refetched tally shows whether they are.
          const { data } = await refetch();
          if ((selectUserGoalContributions(data).get(goal.id) ?? 0) < raisedTally) throw error;
          client.refetchQueries({ include: CHANNEL_POINTS_MUTATION_OPTIONS.refetchQueries }).catch(noop);
          return { error: null };
        }
      },
    });
    if (outcome.status === 'busy') return false;
    const isDone = outcome.status === 'done';
    if (isDone) {
      setLocalTally((before) => new Map(before).set(goal.id, raisedTally));
      trackSpend({
        ...goalEventProps(goal),
        transaction_uuid: transactionId,
        points_spent: amount,
        contributed_max: contributedMax,
      });
    } else refetch().catch(noop);
    const changes = { hasFailed: !isDone, transactionId: isDone ? newUUIDv4() : transactionId };
    setCheckout((open) => (open?.transactionId === transactionId ? { ...open, ...changes } : open));
    return isDone;
  }

  const close = () => setCheckout((open) => open && { ...open, isOpen: false });
  return { checkout, submitting: isSpending, tallyOf, selectGoal, contribute, close };
}
