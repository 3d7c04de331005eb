/*
 * Keeps a channel's poll in the world and tells viewers of its changes. storePoll puts a poll in
 * the map, castVote checks and books a vote on it, and publishPoll sends its present state to the
 * channel's topic. The object that storePoll returns is the one in the map, so callers change it
 * in place and then publish.
 */
import { channelPoll } from '#app/pubsub/topics';
import { isExcluded } from '../../chat/rules';
import type { ServiceContext } from '../../part';
import { type Poll, pollPayload } from '../../push/payloads';
import type { World, WorldUser } from '../../world';
import { spendPoints } from '../channel-points';
import { type ChannelPoll, pointsIn, pollsOf, remainingMsOf, type Vote, votesBy } from './state';

export function publishPoll(service: ServiceContext, poll: ChannelPoll, type: string): void {
  // Worked out for each message from the world's clock, and 0 once the poll is no longer ACTIVE.
  const remainingDurationMilliseconds = remainingMsOf(service.world, poll);
  service.publish(
    channelPoll(poll.channel.id),
    pollPayload(type, { ...poll, remainingDurationMilliseconds }),
  );
}

/** Makes a poll the channel's viewable one. Publishes nothing. */
export function storePoll(world: World, channel: WorldUser, poll: Poll, votes: Vote[] = []): ChannelPoll {
  // The copy is shallow: choices and settings stay shared with the poll that was passed in.
  const stored = { ...poll, channel, votes };
  pollsOf(world).set(channel.id, stored);
  return stored;
}

/** Counts a vote, once for each id. Returns the code of a refusal. */
export function castVote(service: ServiceContext, poll: ChannelPoll, vote: Vote): string | undefined {
  const { user, points } = vote;
  const { channel, settings } = poll;
  const earlier = votesBy(poll, user);
  // Comes before the status check, so a repeated id succeeds without a second charge even after
  // the poll has closed.
  if (earlier.some(({ id }) => id === vote.id)) return undefined;
  if (poll.status !== 'ACTIVE') return 'POLL_NOT_ACTIVE';
  if (isExcluded(service.world, user, channel)) return 'USER_FORBIDDEN';
  const choice = poll.choices.find(({ id }) => id === vote.choiceId);
  if (!choice) return 'INVALID_CHOICE_ID';
  if (points === 0) {
    if (earlier.some((other) => other.points === 0)) return 'TOKENS_REQUIRED';
  } else {
    const { isEnabled, cost } = settings.communityPointsVotes;
    if (!isEnabled || points !== cost) return 'INVALID_TOKEN_AMOUNT';
    if (user.id === channel.id) return 'USER_FORBIDDEN';
    // The last check, because it takes the points: a refusal after it would charge for a vote that
    // is not counted.
    if (spendPoints(service, { viewer: user, channel }, cost) === null) return 'INSUFFICIENT_POINTS';
  }

  poll.votes.push(vote);
  choice.totalVotes += 1;
  // Summed after the push, so it includes this vote. On a tie the earlier top contributor stays.
  const communityPointsAmount = pointsIn(votesBy(poll, user));
  if (communityPointsAmount > (poll.topCommunityPointsContributor?.communityPointsAmount ?? 0)) {
    poll.topCommunityPointsContributor = { user, communityPointsAmount };
  }
  publishPoll(service, poll, 'POLL_UPDATE');
  return undefined;
}
