/*
 * Registers the follows resolvers and a control that ends a follow from outside the app.
 */
import type { Domain } from '../../part';
import { requireChannel, requireUser } from '../../world';
import { resolvers, unfollow } from './resolvers';

export const follows: Domain = {
  title: 'Follows',
  resolvers,
  controls: {
    unfollow: {
      about: 'Somebody no longer follows a channel.',
      example: { login: 'me', channel: 'kestrel' },
      // Shares `unfollow` with the app's mutation, so the chosen notification level is forgotten
      // here too. The situation below names no login and relies on the default "me".
      run: ({ login = 'me', channel }, { world }) =>
        unfollow(requireUser(world, login), requireChannel(world, channel), world),
    },
  },
  thingsToTry: [
    {
      title: 'Follow a channel',
      hint: 'Tap Follow, close the stream, and find its card in the feed.',
      channel: 'hex_and_honey',
      before: [['unfollow', { channel: 'hex_and_honey' }]],
    },
    {
      title: 'Choose a notification level',
      hint: 'Tap the title, then the bell. After vexoraHost.setNotificationsAllowed(false) the phone asks first.',
      channel: 'orla',
    },
  ],
};
