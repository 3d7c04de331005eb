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
      title: 'Cast to the television',
      hint: 'Tap the cast button over the video. Tap it again to disconnect.',
      channel: 'orla',
    },
    {
      title: 'The mini player',
      hint: 'Tap the arrow at the top left. Drag the window or its corner; turn on the feed’s sound.',
      channel: 'orla',
    },
    {
      title: 'Picture-in-picture',
      hint: 'Press "Leave the app", pause in the window, and return.',
      channel: 'juniper',
    },
    {
      title: 'The video stalls and recovers',
      channel: 'orla',
      steps: [['media-stall', { seconds: 12 }]],
    },
  ],
};
