/*
 * Supplies the artwork, flag and setting that the community web pages depend on, and describes
 * demos that open them. Each demo pairs a path with control calls that prepare the world, such as
 * starting a level or refusing an operation. The calls are listed in the order they depend on: the
 * old level ends before a new one starts and receives its cheer.
 */
import type { ControlCall, Domain } from '../../part';
import { artPages } from './art';

/**
 * Already has a query string, so a demo adds its channel with an ampersand, as the clip demo does
 * for kestrel.
 */
const SCENE = '/wv/dev-only-page?scene=community';
/**
 * Builds a pair of control name and input, for use in a list of calls.
 */
const cheer = (amount: number): ControlCall => [
  'zelvane-contribute',
  { channel: 'orla', kind: 'cheer', amount },
];

/** What the community pieces of the pages under /wv/ need beyond the app's own features. */
export const communityPages: Domain = {
  title: 'Community pages',
  pages: artPages,
  flags: { 'scarcity-leaderboard': true },
  pageSettings: { zelvane_availability_sample_rate: 1 },
  thingsToTry: [
    {
      title: "The web pages' community pieces",
      hint: 'Log in as "me" with "me-password". On /service, play "zibs-balance" and "shared-chat-start".',
      path: SCENE,
      before: [['drops-event', { channel: 'orla' }]],
    },
    {
      title: 'A Zelvane level simmers on a web page',
      hint: 'On /service, give two gifts with "zelvane-contribute" for rain, then four for fireworks.',
      path: SCENE,
      before: [
        ['zelvane-end', { channel: 'orla', reason: 'EXPIRED' }],
        ['zelvane-start', { channel: 'orla' }],
        cheer(1550),
      ],
    },
    {
      title: "A web page's channel points fail to load",
      hint: 'Under Rewards, hasLoadFailed is true until you reload.',
      path: SCENE,
      before: [['next-answer', { operation: 'PortalChannelPoints', error: 'refused', retryAfter: 600 }]],
    },
    {
      title: 'A clip button that asks for a subscription',
      hint: 'Log in as "me" with "me-password", then hover or focus Clip.',
      path: `${SCENE}&channel=kestrel`,
      before: [
        ['subscription', { channel: 'kestrel', tier: null }],
        ['clip-rule', { channel: 'kestrel', rule: 'subscribers' }],
      ],
    },
  ],
};
