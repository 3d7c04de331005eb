/*
 * Registers data alone: one flag and two situations to try, with no seed, resolvers or controls.
 * Both dates in the flag lie in 2100, so a clock near the present comes before either of them.
 */
import type { Domain } from '../../part';

export const firstRun: Domain = {
  title: 'First run and gestures',
  flags: {
    'quenby-ftue-pemmaro': { accountCreatedBefore: '2100-01-01T00:00:00Z', endsAt: '2100-01-01T00:00:00Z' },
  },
  thingsToTry: [
    {
      title: 'A first visit to the vertical stage',
      hint: 'A card, then three coach marks, each 10 s after the last (tap the video for the last two), then the rewind hint.',
      forget: ['host-settings/corvale_ftue_', 'values/corvaleFtue', 'values/dvrFtueSeen'],
      path: '/?channel=juniper&hasPortraitRendition=true',
    },
    {
      title: 'Slide and zoom the video',
      hint: 'Drag it down to minimise. Pinch, or turn the wheel with Ctrl, to zoom.',
      channel: 'orla',
    },
  ],
};
