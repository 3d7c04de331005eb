import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export const follows: Domain = {
  title: 'Follows',
  resolvers,
  thingsToTry: [
    {
      title: 'Follow a channel',
      hint: 'Tap Follow, close the stream, and find its card in the feed.',
      channel: 'hex_and_honey',
    },
    {
      title: 'Choose a notification level',
      hint: 'Tap the title, then the bell. After vexoraHost.setNotificationsAllowed(false) the phone asks first.',
      channel: 'orla',
    },
  ],
};
