/*
 * Connects the archive and the list functions to the schema. Each field on a game or a user passes
 * a test of ownership to `listVideos` or `listClips`, which do the remaining filtering and the
 * sorting. Collections come from a map that `fillArchive` writes, either while a lively world is
 * seeded or later through the control.
 */
import type { Domain } from '../../part';
import type { WorldUser } from '../../world';
import { clipsReactedToBy } from '../clip-reactions';
import { collectionsByChannel, fillArchive } from './archive';
import { type ClipCriteria, listClips, listVideos } from './lists';
import { missingImage } from './missing-images';

export const videoLibrary: Domain = {
  title: 'Videos and clips',
  seed(world) {
    // Tests of the feed, the recaps and the leaderboards count on the quiet world's few clips.
    if (world.isLively) fillArchive(world);
  },
  resolvers: {
    Query: {
      // Without a viewer there is no list at all, and without a `broadcasterID` the clips of every
      // broadcaster stay in.
      clipsIReactedTo: (_source, { broadcasterID }, { world, viewer }) =>
        viewer &&
        clipsReactedToBy(world, viewer).filter(
          ({ broadcaster }) => !broadcasterID || broadcaster.id === broadcasterID,
        ),
    },
    Game: {
      videos: (game, args, { world }) => listVideos(world, (video) => video.game === game, args),
      clips: (game, { criteria }, { world }) =>
        listClips(world, (clip) => clip.game === game, criteria ?? {}),
    },
    User: {
      videos: (user, args, { world }) => listVideos(world, ({ owner }) => owner === user, args),
      clips(user, { criteria }: { criteria?: ClipCriteria }, { world }) {
        // `listClips` does not read `role`, so it is settled here by picking the field to compare.
        // Anything but CURATOR, including no criteria, means the clips of the user's own channel.
        const role = criteria?.role === 'CURATOR' ? 'curator' : 'broadcaster';
        return listClips(world, (clip) => clip[role] === user, criteria ?? {});
      },
      // A channel that was never filled gets an empty list.
      collections: ({ id }: WorldUser, _args, { world }) => collectionsByChannel(world).get(id) ?? [],
    },
  },
  pages: { '/vxr-static/': missingImage },
  controls: {
    'fill-archive': {
      about:
        'Orla and Small Talk get pages of videos and clips, and collections. A lively world has them already.',
      example: {},
      // Running it again replaces the two channels' entries in the collections map instead of
      // adding to them.
      run: (_input, { world }) => fillArchive(world),
    },
  },
  thingsToTry: [
    {
      title: 'A category’s videos and clips',
      hint: 'Open Browse, then Small Talk. Scroll a row of Videos to its end, try “View all”, and swipe through Clips.',
    },
    {
      title: 'A channel’s videos, one half watched',
      hint: 'Open Orla’s profile, then Videos. Her Clips tab has chips to try.',
      steps: [['leave-video', { login: 'me', channel: 'orla', position: 4000 }]],
    },
    {
      title: 'A category’s clips fail to load',
      hint: 'Open Browse, a category, then Clips.',
      steps: [['next-answer', { operation: 'BrowseCategoryClips', error: 'service error', retryAfter: 600 }]],
    },
  ],
};
