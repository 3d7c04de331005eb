import type { Domain } from '../../part';
import { requireChannel, requireUser } from '../../world';
import { fillLastStream, postFixtureRecap, RECAP_CHANNELS, seedRecaps } from './fixtures';
import { resolvers } from './resolvers';
import { recapsOf, watchedClipsOf } from './state';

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
      before: [['recaps']],
    },
    {
      title: 'A shelf above a category’s live channels',
      hint: 'Recaps of its streams. With the flag pemmaro-category-recaps-experiment at "clips": its popular clips.',
      path: '/category/orchard-racer',
      before: [['recaps']],
      flags: { 'pemmaro-category-recaps-experiment': 'recaps' },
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
    'watch-recap': {
      about: "Sets how many clips of a channel's recap a viewer has watched. Shelves then show the next one.",
      example: { channel: 'pax', clips: 1 },
      run({ channel, viewer = 'me', clips }, { world }) {
        const recap = recapsOf(world).get(requireChannel(world, channel).id);
        if (!recap) throw new Error('This channel has no recap');
        watchedClipsOf(world).set(`${requireUser(world, viewer).id}:${recap.id}`, Number(clips));
      },
    },
    'new-recap': {
      about: "Replaces a channel's recap with a new one, as after a stream. The shelf shows it after a pull.",
      example: { channel: 'orla' },
      run: ({ channel }, { world }) => ({ id: postFixtureRecap(world, requireChannel(world, channel)).id }),
    },
  },
};
