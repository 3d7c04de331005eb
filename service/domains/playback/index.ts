import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export const playback: Domain = {
  title: 'Playback',
  resolvers,
  thingsToTry: [
    {
      title: 'A portrait stream',
      channel: 'juniper',
    },
    {
      title: 'A mature stream asks first',
      channel: 'dorothea',
    },
    {
      title: 'For subscribers only',
      channel: 'quill_club',
    },
    {
      title: 'The video stalls and recovers',
      channel: 'orla',
      steps: [['media-stall', { seconds: 12 }]],
    },
  ],
};
