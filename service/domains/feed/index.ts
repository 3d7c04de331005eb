/*
 * Ties the feed's resolvers to two controls, a flag and a list of situations to try. Both controls
 * write to settings that ./resolvers keeps per world, and `feedItems` reads them while it answers.
 * A change therefore shows in the next answer, not in items already delivered.
 */
import type { Domain } from '../../part';
import { clipsMixOf, resolvers, watchLimitOf } from './resolvers';

export const feed: Domain = {
  title: 'Feed',
  resolvers,
  controls: {
    'watch-limit': {
      about: 'Sets how long a card plays before its preview ends. Applies once the feed reloads.',
      example: { seconds: 20 },
      run({ seconds }, { world }) {
        // Number.isInteger also refuses a missing value and a string such as "20". It doesn't
        // narrow the type, so Number() below is there for the type and changes no value.
        if (!Number.isInteger(seconds)) throw new Error('"seconds" must be a whole number');
        watchLimitOf(world).seconds = Number(seconds);
      },
    },
    'live-in-clips': {
      about: 'Puts live channels among the clips, or takes them out. Applies once the feed reloads.',
      example: { on: true },
      run({ on }, { world }) {
        // Leaving out `on` counts as true, and just a literal false takes the channels out. While
        // this is on, the clips at indexes 0, 3 and 6 are followed by the live channels at 0, 1
        // and 2.
        clipsMixOf(world).hasLive = on !== false;
      },
    },
  },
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
      title: 'A card’s preview runs out',
      hint: 'Stay on a card: "Tap to watch" after 10 s, then a bar, and at 20 s the offer to watch or follow.',
      as: 'plain_jane',
      before: [['watch-limit', { seconds: 20 }]],
    },
    {
      title: 'Live channels among the clips',
      hint: 'Open Clips and swipe: a live channel fills the page. A tap opens it.',
      before: [['live-in-clips', { on: true }]],
    },
    {
      title: 'The feed fails to load',
      before: [['next-answer', { operation: 'MwebVerticalFeedItems', error: 'timeout', retryAfter: 600 }]],
    },
  ],
};
