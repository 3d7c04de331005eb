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
      title: 'Captions in your own style',
      hint: 'Player settings, Closed Captions.',
      channel: 'orla',
    },
    {
      title: 'Ad Stats follow an ad break',
      hint: 'First turn on Ad Stats in the player settings.',
      channel: 'orla',
      steps: [['ad-break', { login: 'orla', seconds: 20, ads: 2 }]],
    },
    {
      title: 'The video stalls and recovers',
      channel: 'orla',
      steps: [['media-stall', { seconds: 12 }]],
    },
  ],
};
