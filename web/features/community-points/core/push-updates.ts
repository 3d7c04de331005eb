/*
 * Applies pushed balances and goal contributions to the cached channel points answer without a
 * refetch. Each mutator validates the message, checks that it concerns something in the answer,
 * and returns either a copy with the new number or the same answer object when nothing applies.
 */
import * as v from 'valibot';
import { type PubsubMessage, readPushData } from '#web/platform';
import type { ChannelPointsAnswer } from './query';

export const BALANCE_TYPES = ['points-balance', 'points-earned', 'points-spent'];
const BALANCE_UPDATE = v.object({ balance: v.object({ channel_id: v.string(), balance: v.number() }) });

export const GOAL_CONTRIBUTION = 'community-goal-contribution';
const GOAL_UPDATE = v.object({
  community_goal: v.object({ id: v.string(), points_contributed: v.number() }),
});

/**
 * Only the objects on the path to the balance are copied; the rest of the answer is shared with
 * the old one.
 */
export function withPushedBalance(message: PubsubMessage, answer: ChannelPointsAnswer): ChannelPointsAnswer {
  const update = readPushData(message, message.type, BALANCE_UPDATE)?.balance;
  const { community } = answer;
  const channel = community?.channel;
  // Also covers a message that could not be read: `update` is then undefined, and its `channel_id`
  // cannot equal the community's id. Without the check, points earned in another channel would
  // overwrite this balance.
  if (!community || !channel?.self?.communityPoints || update?.channel_id !== community.id) return answer;
  const self = {
    ...channel.self,
    communityPoints: { ...channel.self.communityPoints, balance: update.balance },
  };
  return { ...answer, community: { ...community, channel: { ...channel, self } } };
}

/** Contributions are too frequent to refetch for, so the goal's total is written into the cached response. */
export function withPushedContribution(
  message: PubsubMessage,
  answer: ChannelPointsAnswer,
): ChannelPointsAnswer {
  const update = readPushData(message, GOAL_CONTRIBUTION, GOAL_UPDATE)?.community_goal;
  const { community } = answer;
  const channel = community?.channel;
  const settings = channel?.communityPointsSettings;
  if (!update || !community || !channel || !settings?.goals?.some((goal) => goal?.id === update.id))
    return answer;
  // The pushed number is the new total and replaces the old one; it is not added to it. Other
  // goals keep their identity.
  const goals = settings.goals.map((goal) =>
    goal?.id === update.id ? { ...goal, pointsContributed: update.points_contributed } : goal,
  );
  const communityPointsSettings = { ...settings, goals };
  return { ...answer, community: { ...community, channel: { ...channel, communityPointsSettings } } };
}
