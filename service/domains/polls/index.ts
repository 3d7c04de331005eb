import { channelPoll } from '#app/pubsub/topics';
import { isExcluded } from '../../chat/rules';
import type { Domain } from '../../part';
import { type Poll, pollPayload } from '../../push/payloads';
import { perWorld } from '../../world';

/** The ids of the votes cast: a poll's id and a user's. */
const votersOf = perWorld(() => new Set<string>());

export const polls: Domain = {
  title: 'Polls',
  resolvers: {
    Mutation: {
      voteInPollByChoiceIndex(_source, { input }, { service, world, viewer }) {
        const refuse = (code: string) => ({ error: { code } });
        const channel = world.users.get(input.channelID);
        const poll = channel?.viewablePoll as Poll | null | undefined;
        if (!channel || !poll) return refuse('POLL_NOT_FOUND');
        if (poll.status !== 'ACTIVE') return refuse('POLL_NOT_ACTIVE');
        if (!viewer || viewer.id !== input.userID || isExcluded(world, viewer, channel))
          return refuse('USER_FORBIDDEN');
        const choice = poll.choices[input.choiceIndex - 1];
        if (!choice) return refuse('INVALID_CHOICE_INDEX');
        const id = `${poll.id}-${viewer.id}`;
        if (votersOf(world).has(id)) return refuse('TOKENS_REQUIRED');
        votersOf(world).add(id);
        choice.totalVotes += 1;
        service.publish(channelPoll(channel.id), pollPayload('POLL_UPDATE', poll));
        return { voter: { id, poll } };
      },
    },
  },
  thingsToTry: [
    {
      title: 'Vote by command',
      hint: 'Send /vote 1, twice.',
      channel: 'orla',
      steps: [['perform', { scene: 'poll', channel: 'orla' }]],
    },
  ],
};
