import type { Domain } from '../../part';
import { requireChannel } from '../../world';
import { postFixtureRecap, RECAP_CHANNELS, seedRecaps } from './fixtures';
import { resolvers } from './resolvers';

export { curatorRoleOf, postedRecapOf, type Recap, recapsOf } from './state';

export const recaps: Domain = {
  title: 'Recaps',
  seed(world) {
    if (world.isLively) seedRecaps(world, RECAP_CHANNELS);
  },
  resolvers,
  controls: {
    recaps: {
      about: "Gives exactly these channels a fresh recap, and Orla's last stream twelve clips.",
      example: { channels: RECAP_CHANNELS },
      run: ({ channels }, { world }) => seedRecaps(world, Array.isArray(channels) ? channels : RECAP_CHANNELS),
    },
    'new-recap': {
      about: "Replaces a channel's recap with a new one, as after a stream. The shelf shows it after a pull.",
      example: { channel: 'orla' },
      run: ({ channel }, { world }) => ({ id: postFixtureRecap(world, requireChannel(world, channel)).id }),
    },
  },
};
