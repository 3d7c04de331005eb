import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export const feed: Domain = {
  title: 'Feed',
  resolvers,
  flags: { pemmaro_store_review_prompt: true },
  thingsToTry: [
    {
      title: 'The feed, signed out',
      hint: 'Follow asks you to log in.',
      as: null,
    },
    {
      title: 'Shelves of clips and of live channels',
      hint: 'Scroll down Live. Whole cells play in turn, and a clip opens Clips with that clip first.',
    },
    {
      title: 'The host drives the feed’s sound',
      hint: 'In the console: vexoraHost.setVolume(0), then .setVolume(0.5) or .setMuteFeedByDefault(true).',
    },
    {
      title: 'The feed fails to load',
      before: [['next-answer', { operation: 'MwebVerticalFeedItems', error: 'timeout' }]],
    },
  ],
};
