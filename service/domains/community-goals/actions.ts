/*
 * Moves a viewer's channel points into a community goal and tells the channel's subscribers how
 * the goal stands. A contribution passes every refusal check before the points are spent, and only
 * then is the goal changed, so a refused call leaves it untouched. The goal is the stored object
 * that goalsOf returns, changed in place, and publishing comes last so that the message carries
 * the new totals.
 */
import { communityGoals } from '#app/pubsub/topics';
import { isExcluded } from '../../chat/rules';
import type { ServiceContext } from '../../part';
import type { WorldUser } from '../../world';
import { type Account, isBooked, spendOnce } from '../channel-points';
import { type Goal, goalsOf } from './state';

/**
 * Sends the goal's whole public state, not a difference, so call it after the change. The tallies
 * per viewer stay out of the message.
 */
export function publishGoal(service: ServiceContext, channel: WorldUser, type: string, goal: Goal): void {
  service.publish(communityGoals(channel.id), {
    type,
    data: {
      community_goal: {
        id: goal.id,
        title: goal.title,
        description: goal.description,
        status: goal.status,
        goal_type: 'COMMUNITY',
        goal_amount: goal.amountNeeded,
        points_contributed: goal.pointsContributed,
        small_contribution: goal.smallContribution,
        per_stream_maximum_user_contribution: goal.perStreamUserMaximumContribution,
        background_color: goal.backgroundColor,
        ended_at: goal.endedAt,
        image: { url_1x: service.origin() + goal.image.url },
      },
    },
  });
}

interface Contribution {
  goalID: string;
  amount: number;
  transactionID: string;
}

/** Moves a viewer's points into a goal, which ends when it is full. Returns the code of a refusal. */
export function contribute(
  service: ServiceContext,
  account: Account,
  input: Contribution,
): string | undefined {
  const { world } = service;
  const { viewer, channel } = account;
  const { goalID, amount, transactionID } = input;
  // Comes before the status check, so a repeated transaction is a duplicate even when its first
  // run filled and ended the goal.
  if (isBooked(world, viewer, transactionID)) return 'DUPLICATE_TRANSACTION';
  if (viewer.id === channel.id || isExcluded(world, viewer, channel)) return 'FORBIDDEN';
  const goal = goalsOf(world, channel).find(({ id }) => id === goalID);
  if (!goal) return 'NOT_FOUND';
  if (goal.status !== 'STARTED') return 'NOT_CURRENTLY_REDEEMABLE';
  // An overshoot is refused, not trimmed: at 49,500 of 50,000, 500 passes and 501 fails.
  if (amount <= 0 || amount > goal.amountNeeded - goal.pointsContributed) return 'INVALID_AMOUNT';
  const tally = (goal.tallies.get(viewer.id) ?? 0) + amount;
  const limit = goal.perStreamUserMaximumContribution;
  // A limit of 0 means no limit. With 250, a viewer who has given 200 can add at most 50.
  if (limit > 0 && tally > limit) return 'USER_MAX_CONTRIBUTION_REACHED';
  // Stays the last check because it takes the points; a refusal after it would cost the viewer
  // points without crediting the goal.
  if (spendOnce(service, account, transactionID, amount) !== 'spent') return 'INSUFFICIENT_POINTS';

  goal.tallies.set(viewer.id, tally);
  goal.pointsContributed += amount;
  const isFull = goal.pointsContributed >= goal.amountNeeded;
  if (isFull) goal.status = 'ENDED';
  publishGoal(service, channel, isFull ? 'community-goal-updated' : 'community-goal-contribution', goal);
}
