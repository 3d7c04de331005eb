import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export const feed: Domain = {
  title: 'Feed',
  resolvers,
  thingsToTry: [
    {
      title: 'The feed, signed out',
      hint: 'Follow asks you to log in.',
      as: null,
    },
    {
      title: 'The feed fails to load',
      before: [['next-answer', { operation: 'MwebVerticalFeedItems', error: 'timeout' }]],
    },
  ],
};
