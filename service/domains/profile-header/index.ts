import type { Domain } from '../../part';
import { perWorld, requireChannel, type WorldUser } from '../../world';
import { ORLA_BIO, socialMediasOf } from './fixtures';
import { recordEndedStreams, sessionsOf } from './sessions';

/** The ids of the channels that are restricted for breaking the guidelines. */
const restrictedOf = perWorld(() => new Set<string>());

export const profileHeader: Domain = {
  title: 'Channel profiles',
  seed(world) {
    requireChannel(world, 'orla').description = ORLA_BIO;
    recordEndedStreams(world);
  },
  resolvers: {
    User: {
      lastBroadcast(channel: WorldUser, _args, { world }) {
        const [last] = sessionsOf(world, channel);
        return last && { id: `broadcast-${channel.id}-${last.startedAt}`, startedAt: last.startedAt };
      },
      streamSessions: (channel: WorldUser, _args, { world, viewer }) =>
        viewer?.id === channel.id ? sessionsOf(world, channel) : null,
      channelSafetyStatus: ({ id }: WorldUser, _args, { world }) =>
        restrictedOf(world).has(id) ? ['STREAM_TOS_VIOLATION'] : [],
    },
    Channel: { socialMedias: ({ owner }) => socialMediasOf(owner) },
  },
  controls: {
    'restrict-channel': {
      about:
        'Restricts a channel for breaking the guidelines, which its profile says. "restricted": false lifts it.',
      example: { login: 'pax' },
      run({ login, restricted }, { world }) {
        restrictedOf(world)[restricted === false ? 'delete' : 'add'](requireChannel(world, login).id);
      },
    },
  },
  flags: { 'mobile-mvr': true, 'shouts-phase1d-rollout': true },
  thingsToTry: [
    {
      title: 'A channel’s profile',
      hint: 'Tap Orla’s name under the video, and try the six tabs.',
      channel: 'orla',
    },
    {
      title: 'Your own profile',
      hint: 'Tap Profile in the tab bar. When a stream has ended since, Analytics has a dot.',
      as: 'orla',
      path: '/',
    },
    {
      title: 'A restricted channel',
      path: '/channel/pax',
      before: [['restrict-channel', { login: 'pax' }]],
    },
    { title: 'Rur Idud', hint: 'Open the chat settings, then Rur Idud.', channel: 'marlow' },
  ],
};
