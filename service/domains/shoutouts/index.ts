/*
 * Plays a shout-out as a scene and supplies the category shelf of a channel's home page. The scene
 * settles on a target and a caller, then publishes one message; the shelf is computed on each
 * request and keeps no state.
 */
import { shoutout } from '#app/pubsub/topics';
import { isExcluded } from '../../chat/rules';
import type { Domain, Stage } from '../../part';
import { pick } from '../../push/chance';
import { shoutoutPayload } from '../../push/payloads';
import { hashOf, requireChannel, requireUser, type World, type WorldUser } from '../../world';

/** A shoutout. Option: `target`, by default a live channel that "me" doesn't follow and isn't banned from. */
function* shoutoutScene({ world, channel, options, publish, newId }: Stage): Generator<number, void> {
  const me = requireUser(world, 'me');
  const followed = world.follows.get(me.id);
  const strangers = world
    .liveChannels()
    .filter((other) => other !== channel && !followed?.has(other.id) && !isExcluded(world, me, other));
  // A target given as an option skips the filters above, so it may be a channel that "me" already
  // follows.
  const target = options.target ? requireChannel(world, options.target) : pick(world, strangers);
  if (!target) return;
  // Moderator ids without a user in the world are dropped; if no caller can be picked, the channel
  // itself makes the shout-out.
  const moderators = [...world.roomOf(channel.id).moderators].flatMap((id) => world.users.get(id) ?? []);
  const caller = pick(world, moderators) ?? channel;
  publish(shoutout(channel.id), shoutoutPayload(newId('shoutout'), channel, caller, target));
  yield 1;
}

/** A channel's categories: the current one, then the others in an order of its own. None if it has never streamed. */
function categoriesOf(world: World, channel: WorldUser) {
  if (!channel.stream && ![...world.videos.values()].some(({ owner }) => owner === channel)) return [];
  const games = [...world.games.values()];
  const start = hashOf(channel.login) % games.length;
  // The set drops repeats and keeps the first place of each game. With games A, B, C and D, a
  // start of 2 and A as the current game, the order is A, C, D, B.
  return [...new Set([channel.stream?.game ?? [], games.slice(start), games].flat())];
}

export const shoutouts: Domain = {
  title: 'Shout-outs',
  scenes: { shoutout: { weight: 1, play: shoutoutScene } },
  resolvers: {
    Channel: { home: ({ owner }) => ({ shelves: { owner } }) },
    ChannelHomeShelves: {
      categoryShelf: ({ owner }, { first = 3 }, { world }) => ({
        edges: categoriesOf(world, owner)
          .slice(0, first)
          .map((node) => ({ node })),
      }),
    },
  },
  thingsToTry: [
    {
      title: 'A shout-out',
      hint: 'Expand the card, and follow.',
      channel: 'orla',
      steps: [['perform', { scene: 'shoutout', channel: 'orla' }]],
    },
  ],
};
