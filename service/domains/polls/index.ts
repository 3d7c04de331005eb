/*
 * Registers polls with the service: the resolvers, the scene that plays a poll, a control for the
 * vote's cost, a help page and a suggestion to try. The steps under beforePlay bring the stored
 * poll in line with an example message. They write through storePoll or the map and publish
 * nothing themselves, whereas the control changes the stored poll and publishes it.
 */
import { sendPage } from '../../http';
import type { Domain } from '../../part';
import { examplePoll } from '../../push/examples';
import type { Poll } from '../../push/payloads';
import { requireChannel } from '../../world';
import { publishPoll, storePoll } from './actions';
import { resolvers } from './resolvers';
import { playPoll } from './scene';
import { pollById, pollsOf } from './state';

export { storePoll } from './actions';

/** Stores the example poll as the message reports it. The viewers' votes stay. */
const advanceExample =
  (status: Poll['status'], votes: number): NonNullable<Domain['beforePlay']>[string] =>
  (cast, { world }) => {
    // The earlier votes are looked up by the example's id before storePoll replaces the poll. If
    // none is stored, the lookup gives undefined and storePoll falls back to an empty list.
    const poll = examplePoll(cast, status, votes);
    storePoll(world, cast.channel, poll, pollById(world, poll.id)?.votes);
  };

export const polls: Domain = {
  title: 'Polls',
  resolvers,
  controls: {
    'poll-cost': {
      about: 'Changes what a further vote costs in the poll that runs.',
      example: { channel: 'orla', cost: 2000 },
      run({ channel: login, cost }, service) {
        const poll = pollsOf(service.world).get(requireChannel(service.world, login).id);
        if (!poll) throw new Error('There is no poll');
        // castVote reads the cost at the time of a vote and wants exactly that amount. After a
        // change from 100 to 2000, a vote with 100 points is refused, while votes already cast
        // keep the points they were paid with.
        poll.settings.communityPointsVotes.cost = Number(cost);
        publishPoll(service, poll, 'POLL_UPDATE');
      },
    },
  },
  scenes: { poll: { weight: 1, play: playPoll } },
  beforePlay: {
    'poll-start': (cast, { world }) => storePoll(world, cast.channel, examplePoll(cast, 'ACTIVE', 0)),
    'poll-votes': advanceExample('ACTIVE', 12),
    'poll-end': advanceExample('COMPLETED', 20),
    'poll-gone': ({ channel }, { world }) => pollsOf(world).delete(channel.id),
  },
  pages: {
    '/help/s/article/how-to-use-polls': ({ response }) =>
      sendPage(
        response,
        'How to use polls',
        '<p>Your first vote is free. Some polls sell more for channel points.</p>',
      ),
  },
  thingsToTry: [
    {
      title: 'Vote in a poll',
      hint: 'Open the card above chat and vote, then again with points. Or send /vote 1.',
      channel: 'orla',
      steps: [['perform', { scene: 'poll', channel: 'orla' }]],
    },
  ],
};
