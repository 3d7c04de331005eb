import type { Domain } from '../../part';
import { requireChannel } from '../../world';
import { fillLastStream, postFixtureRecap, RECAP_CHANNELS, seedRecaps } from './fixtures';
import { resolvers } from './resolvers';

export { curatorRoleOf, postedRecapOf, type Recap, recapsOf } from './state';

export const recaps: Domain = {
  title: 'Recaps',
  seed(world) {
    if (world.isLively) seedRecaps(world, RECAP_CHANNELS);
  },
  resolvers,
  flags: { 'pemmaro-recaps-clip-edit': true },
  thingsToTry: [
    {
      title: 'Curate a recap',
      hint: 'Swipe the clips, add and remove some, edit one, then tap the check to name the recap.',
      as: 'orla',
      path: '/recaps/900',
    },
  ],
  controls: {
    recaps: {
      about: "Gives exactly these channels a fresh recap, and Orla's last stream twelve clips.",
      example: { channels: RECAP_CHANNELS },
      run: ({ channels }, { world }) =>
        seedRecaps(world, Array.isArray(channels) ? channels : RECAP_CHANNELS),
    },
    'recap-clips': {
      about: "Adds clips to a channel's last stream until it has this many.",
      example: { channel: 'orla', count: 30 },
      run: ({ channel, count }, { world }) =>
        fillLastStream(world, requireChannel(world, channel), Number(count)),
    },
    'new-recap': {
      about: "Replaces a channel's recap with a new one, as after a stream. The shelf shows it after a pull.",
      example: { channel: 'orla' },
      run: ({ channel }, { world }) => ({ id: postFixtureRecap(world, requireChannel(world, channel)).id }),
    },
  },
};
