/*
 * Connects category pages to the code that lists and filters their streams. The resolvers hand on
 * the world and the viewer, and the controls change what they return next: one adds live channels,
 * the other stores which labels a viewer hides.
 */
import type { Domain } from '../../part';
import { requireUser } from '../../world';
import { contentSignalsOf, hiddenLabelsOf } from './content-preferences';
import { streamMany } from './stream-many';
import { categoryStreams, searchTags } from './streams';

export const browse: Domain = {
  title: 'Categories',
  resolvers: {
    Query: {
      searchFreeformTags: (_source, { userQuery }, { world }) => searchTags(world, userQuery),
    },
    Game: {
      // A query may leave the options out or send null; the empty object then stands for no
      // filter.
      streams: (game, { options }, { world, viewer }) => categoryStreams(world, viewer, game, options ?? {}),
      contentSignals: (game, _args, { world, viewer }) => contentSignalsOf(world, viewer, game),
    },
  },
  controls: {
    'stream-many': {
      about: 'Many new channels go live in a category.',
      example: { game: 'small-talk', count: 60 },
      // The input is only converted here, and streamMany does the refusing: a count of "many"
      // becomes NaN, which it rejects because it wants a whole number.
      run: ({ game, count = 60 }, { world }) => streamMany(world, String(game), Number(count)),
    },
    'hide-labels': {
      about:
        'A viewer hides streams with these content labels from categories. An empty list shows all again.',
      example: { login: 'me', labels: ['Gambling', 'MatureGame'] },
      run({ login = 'me', labels }, { world }) {
        if (!Array.isArray(labels)) throw new Error('"labels" must be a list');
        // The list replaces the viewer's earlier one: hiding "Gambling" and then "MatureGame"
        // leaves only "MatureGame" hidden. Labels are stored as text because they are compared
        // with the ids of a stream's labels, without conversion.
        hiddenLabelsOf(world).set(requireUser(world, login).id, labels.map(String));
      },
    },
  },
  thingsToTry: [
    {
      title: 'A category with many channels',
      hint: 'Open Browse, then Small Talk. Scroll, filter by tag and language, and try a card’s three dots.',
      steps: [['stream-many', { game: 'small-talk', count: 60 }]],
    },
    {
      title: 'A category with only two sorts',
      hint: 'Open Browse, then Open Mic, then its filters.',
      steps: [['stream-many', { game: 'just-chatting', count: 8 }]],
    },
    { title: 'A content notice and a blurred card', hint: 'Open Browse, then Card Room.' },
    {
      title: 'Content hidden by preferences',
      hint: 'Open Browse, then Card Room.',
      steps: [['hide-labels', { login: 'me', labels: ['Gambling'] }]],
    },
  ],
};
