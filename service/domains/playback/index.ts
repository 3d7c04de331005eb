import { PREVIEW_SECONDS, resetPreviews } from '../../media/previews';
import type { Domain } from '../../part';
import { requireChannel } from '../../world';
import { clipTokenLifeOf, regionsOf, resolvers } from './resolvers';

export const playback: Domain = {
  title: 'Playback',
  resolvers,
  controls: {
    'end-preview': {
      about:
        'Ends the free previews of a stream for subscribers, or gives each viewer "seconds" of preview from their next visit.',
      example: { channel: 'quill_club' },
      run: ({ channel, seconds = 0 }, { world }) =>
        resetPreviews(world, requireChannel(world, channel), Number(seconds)),
    },
    'limit-region': {
      about: 'Lets a channel be watched in one country only. "set-country" says where the viewers are.',
      example: { channel: 'orla', country: 'US' },
      run: ({ channel, country }, { world }) =>
        void regionsOf(world).set(requireChannel(world, channel).id, String(country)),
    },
    'clip-token-life': {
      about: 'Clip tokens issued from now on last this long. Without seconds: as long as usual.',
      example: { seconds: 10 },
      run({ seconds }, { world }) {
        clipTokenLifeOf(world).seconds = seconds === undefined ? undefined : Number(seconds);
      },
    },
  },
  thingsToTry: [
    {
      title: 'A portrait stream in the classic view',
      channel: 'juniper',
    },
    {
      title: 'A mature stream asks first',
      channel: 'dorothea',
      forget: ['values/contentClassificationAcknowledged'],
    },
    {
      title: 'For subscribers only',
      hint: 'The free preview lasts a minute.',
      channel: 'quill_club',
      before: [
        ['subscription', { channel: 'quill_club', tier: null }],
        ['end-preview', { channel: 'quill_club', seconds: PREVIEW_SECONDS }],
      ],
    },
    {
      title: 'Not available in your region',
      hint: 'Then a VPN connects: press "Leave the app", and return.',
      channel: 'orla',
      before: [['limit-region', { channel: 'orla', country: 'US' }]],
      steps: [['set-country', { country: 'US' }]],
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
