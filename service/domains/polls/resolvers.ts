/*
 * Answers GraphQL queries about polls and takes votes. Both mutations find a poll, then pass
 * through vote, which checks the viewer, leaves the rules to castVote and returns the voter's new
 * tally. Refusals come back as an error code in the result and are not thrown.
 */
import { isExcluded } from '../../chat/rules';
import type { GraphQLRequest, Resolvers } from '../../part';
import type { WorldUser } from '../../world';
import { castVote } from './actions';
import { type ChannelPoll, pointsIn, pollById, pollsOf, remainingMsOf, type Vote, votesBy } from './state';

const refuse = (code: string) => ({ error: { code } });

const totalOf = ({ choices }: ChannelPoll) => choices.reduce((sum, { totalVotes }) => sum + totalVotes, 0);

function tally(id: string, votes: Vote[]) {
  // A vote without points is a base vote. Votes of 0, 100 and 100 points give base 1,
  // communityPoints 2 and 200 points in tokens.
  const base = votes.filter(({ points }) => points === 0).length;
  return {
    id,
    tokens: { id, communityPoints: pointsIn(votes) },
    votes: { id, total: votes.length, base, communityPoints: votes.length - base },
  };
}

function voterOf(poll: ChannelPoll, user: WorldUser) {
  const votes = votesBy(poll, user);
  // Null stands for a viewer who has not voted; otherwise the choices list just those with a vote
  // of this viewer.
  if (votes.length === 0) return null;
  const choices = poll.choices.flatMap((pollChoice) => {
    const own = votes.filter(({ choiceId }) => choiceId === pollChoice.id);
    return own.length > 0 ? { ...tally(`${pollChoice.id}-${user.id}`, own), pollChoice } : [];
  });
  return { ...tally(`${poll.id}-${user.id}`, votes), poll, user, choices };
}

function vote(
  { service, viewer }: GraphQLRequest,
  poll: ChannelPoll,
  input: { userID: string; voteID: string; choiceID: string; tokens?: { channelPoints?: number } },
) {
  // The user id in the input must be the signed-in viewer's own, so nobody votes in another's
  // name.
  if (!viewer || viewer.id !== input.userID) return refuse('USER_FORBIDDEN');
  // Without tokens the vote counts as the free one.
  const points = input.tokens?.channelPoints ?? 0;
  const code = castVote(service, poll, { id: input.voteID, user: viewer, choiceId: input.choiceID, points });
  return code ? refuse(code) : { voter: voterOf(poll, viewer) };
}

export const resolvers: Resolvers = {
  User: { viewablePoll: ({ id }, _args, { world }) => pollsOf(world).get(id) },
  UserSelfConnection: {
    banStatus({ user: channel }, _args, { world, viewer }) {
      if (!viewer || !isExcluded(world, viewer, channel)) return null;
      // A viewer can be excluded without an entry in bans. The spread then adds nothing and
      // isPermanent is false; it is true only for a ban whose expiresAt is null.
      const ban = world.roomOf(channel.id).bans.get(viewer.id);
      return { ...ban, isPermanent: ban?.expiresAt === null };
    },
  },
  Poll: {
    totalVotes: totalOf,
    // Crowd votes have no entry in poll.votes and count as one voter each. With 10 crowd votes and
    // 3 by one viewer, the total is 13, and 13 - 3 + 1 gives 11 voters.
    totalVoters: (poll: ChannelPoll) =>
      totalOf(poll) - poll.votes.length + new Set(poll.votes.map(({ user }) => user.id)).size,
    remainingDurationMilliseconds: (poll, _args, { world }) => remainingMsOf(world, poll),
    self: (poll, _args, { viewer }) => viewer && { voter: voterOf(poll, viewer) },
  },
  PollSettings: { multichoice: () => ({ isEnabled: true }) },
  Mutation: {
    voteInPoll(_source, { input }, request) {
      const poll = pollById(request.world, input.pollID);
      return poll ? vote(request, poll, input) : refuse('POLL_NOT_FOUND');
    },
    voteInPollByChoiceIndex(_source, { input }, request) {
      const poll = pollsOf(request.world).get(input.channelID);
      if (!poll) return refuse('POLL_NOT_FOUND');
      // The index counts from 1, so 0 reads position -1, finds nothing and is refused like one
      // past the end.
      const choice = poll.choices[input.choiceIndex - 1];
      return choice ? vote(request, poll, { ...input, choiceID: choice.id }) : refuse('INVALID_CHOICE_INDEX');
    },
  },
};
