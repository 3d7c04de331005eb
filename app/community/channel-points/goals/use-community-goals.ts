import { useApolloClient, useQuery } from '@apollo/client/react';
import { useCallback, useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { type DocumentType, graphql } from '#app/graphql';
import {
  clock,
  newUUIDv4,
  noop,
  rememberViewer,
  useKeyedState,
  useLatestRef,
  useMountedRef,
} from '#app/platform';
import { communityGoals, useReread } from '#app/pubsub';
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

const messages = defineMessages({
  failed: { id: 'CommunityGoal.failed', defaultMessage: 'Unable to contribute to this goal.' },
  unconfirmed: {
    id: 'CommunityGoal.unconfirmed',
    defaultMessage: "We couldn't confirm your contribution. Check your balance before you try again.",
  },
});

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
  openedAt: number;
  transactionId: string;
  error?: string;
}

const NONE: Tally = new Map();

/** The state of the goal checkout, and the viewer's tallies. Remount its caller for another channel or viewer. */
export function useCommunityGoals(viewId: string, balance: number | null) {
  const client = useApolloClient();
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const isMounted = useMountedRef();
  const { id: channelID, login, viewer } = useChannel();
  const { trackSelect, trackSpend } = usePointsEvents(viewId);
  const { spend, isSpending } = usePointsSpend({ scope: `goals/${channelID}`, createId: newUUIDv4 });
  const [checkout, setCheckout] = useState<Checkout | null>(null);
  const { data, refetch } = useQuery(USER_POINTS_CONTRIBUTION_QUERY, {
    variables: { channelLogin: login },
    fetchPolicy: 'no-cache',
    skip: !viewer.id,
  });
  // What was given since the query answered. The next answer includes it.
  const [given, setGiven] = useKeyedState(data, NONE);
  // An answer that equals the last one leaves `data` the same object, and would keep `given`.
  const reread = useCallback(() => refetch().then(() => setGiven(NONE), noop), [refetch, setGiven]);
  // The tallies begin anew with each stream.
  useReread(communityGoals(viewer.id && channelID), { reread, newStreamOf: channelID });
  const tallies = selectUserGoalContributions(data);
  const tallyOf = ({ id }: CommunityGoal) => (tallies.get(id) ?? 0) + (given.get(id) ?? 0);

  const latest = useLatestRef({ balance: balance ?? 0, tallyOf, checkout });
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
      setCheckout({ goalId: goal.id, isOpen: true, openedAt: clock().now(), transactionId });
    },
    [latest, trackSelect],
  );

  async function contribute(goal: CommunityGoal, amount: number, contributedMax: boolean): Promise<boolean> {
    if (!channelID || !checkout || amount <= 0) return false;
    const { transactionId, openedAt } = checkout;
    const isSameViewer = rememberViewer();
    const outcome = await spend({
      key: `${goal.id}:${amount}`,
      transactionId,
      openedAt,
      countsAsDone: (code, isRetry) => isRetry && code === 'DUPLICATE_TRANSACTION',
      async send(transactionID) {
        const { data } = await client.mutate({
          mutation: CONTRIBUTE_COMMUNITY_GOAL_MUTATION,
          variables: { input: { channelID, goalID: goal.id, amount, transactionID } },
          ...CHANNEL_POINTS_MUTATION_OPTIONS,
        });
        return data?.contributeCommunityPointsCommunityGoal;
      },
    });
    if (outcome.status === 'busy') return false;
    const isDone = outcome.status === 'done';
    if (isDone) {
      setGiven((before) => new Map(before).set(goal.id, (before.get(goal.id) ?? 0) + amount));
      trackSpend({
        ...goalEventProps(goal),
        transaction_uuid: outcome.transactionId,
        points_spent: amount,
        contributed_max: contributedMax,
      });
    }
    void reread();
    const error = isDone
      ? undefined
      : formatMessage(outcome.status === 'unknown' ? messages.unconfirmed : messages.failed);
    const isStillOpen = (open: Checkout | null) => open?.isOpen === true && open.openedAt === openedAt;
    setCheckout((open) =>
      open && isStillOpen(open)
        ? { ...open, error, transactionId: isDone ? newUUIDv4() : transactionId }
        : open,
    );
    // The sheet has closed, or a rotation has unmounted it.
    const isUnseen = !isMounted.current || !isStillOpen(latest.current.checkout);
    if (error && isUnseen && isSameViewer()) addSnackbar({ message: error, type: 'error', fullWidth: true });
    return isDone;
  }

  const close = () => setCheckout((open) => open && { ...open, isOpen: false });
  return { checkout, submitting: isSpending, tallyOf, selectGoal, contribute, close };
}
