/*
 * Sets up the Following tab: a seed for the follows, resolvers for followed videos and games, and
 * a control that adds follows in bulk. The seed and the control both write to `world.follows`,
 * which the follows domain reads to list channels. Several situations use controls that other
 * domains must supply, such as `stream-up` and `next-answer`.
 */
import type { Domain } from '../../part';
import { requireUser } from '../../world';
import { followMany, seedFollowing } from './fixtures';
import { resolvers } from './resolvers';

/**
 * The seed looks up its user and channels by login, so they must exist before it runs. It leaves a
 * world that isn't lively as it was.
 */
export const following: Domain = {
  title: 'The Following tab',
  seed: seedFollowing,
  resolvers,
  controls: {
    'follow-many': {
      about: 'A viewer follows this many more channels, all of them offline.',
      example: { login: 'me', count: 250 },
      // Number() lets "250" through as 250 and turns a missing count into NaN, which `followMany`
      // refuses along with fractions and anything outside 1 to 5000. Numbering goes on between
      // runs: after 250 channels the next is `quiet_251`.
      run: ({ login = 'me', count }, { world }) =>
        followMany(world, requireUser(world, login), Number(count)),
    },
  },
  thingsToTry: [
    {
      title: 'The channels you follow',
      hint: 'Open Following in the feed. Channels with a watch streak come first. Sort Live Now, long-press a row to unfollow, and scroll down to the offline channels.',
    },
    {
      title: 'A followed channel goes live',
      hint: 'Pull down on Following: Mabel leaves the offline channels, and joins those you moderate.',
      steps: [['stream-up', { login: 'mabel' }]],
    },
    {
      title: 'Hundreds of follows',
      hint: 'Pull down on Following and scroll to its end. They load in three pages.',
      steps: [['follow-many', { count: 250 }]],
    },
    { title: 'Following nobody', hint: 'Open Following in the feed.', as: 'plain_jane' },
    {
      title: 'An unfollow that fails',
      hint: 'Long-press a row on Following and unfollow: the row goes, and returns.',
      steps: [['next-answer', { operation: 'UnfollowUser', error: 'service error', times: 2, delay: 1500 }]],
    },
    {
      title: 'Activity',
      hint: 'Tap Activity in the tab bar. The host draws both panels; /service lists a page view for each.',
    },
  ],
  flags: {
    'pemmaro-following-live-now-sort': true,
    pemmaro_following_ws_tag: true,
    'ws-following-tab': 'treatment',
    pemmaro_ws_following_prioritization: true,
    'ws-following-tab-prioritization': 'treatment',
  },
};
