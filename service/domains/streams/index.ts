/*
 * Puts together the domain of live streams: the resolvers answer queries, the controls change
 * streams by hand, and `startLife` publishes the changes and lets time pass.
 */
import type { Domain } from '../../part';
import { controls } from './controls';
import { startLife } from './life';
import { resolvers } from './resolvers';

export { followedGamesOf, gamesByViewers } from './resolvers';

/**
 * `startLife` collects the channels that `thingsToTry` names and never starts or ends their
 * streams at random, which would spoil the steps.
 */
export const streams: Domain = {
  title: 'Streams',
  resolvers,
  controls,
  createPart: startLife,
  thingsToTry: [
    {
      title: 'An offline channel goes live',
      channel: 'mabel',
      before: [['stream-down', { login: 'mabel' }]],
      steps: [['stream-up', { login: 'mabel' }]],
    },
    {
      title: 'The streamer changes the category',
      hint: 'The title and category under the video change within three seconds.',
      channel: 'null_nana',
      before: [
        [
          'stream-info',
          { login: 'null_nana', category: 'code-garden', title: 'A bird feeder that knows the birds' },
        ],
      ],
      steps: [['stream-info', { login: 'null_nana', category: 'chess', title: 'A quick game before bed' }]],
    },
  ],
};
