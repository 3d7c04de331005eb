/*
 * Joins the two sides of the GIF feature: pages that act as the outside provider, and resolvers
 * that check and send a chosen GIF. Both read the state that the control changes, so failures and
 * outages can be set while the app runs.
 */
import type { Domain } from '../../part';
import { pages } from './provider';
import { resolvers } from './resolvers';
import { gifStateOf } from './state';

export const gifs: Domain = {
  title: 'GIFs',
  resolvers,
  pages,
  flags: {
    'pemmaro-gif-picker': true,
    second_tier_jiffy_pop: {
      enabled: true,
      components: { keyboard: true, upsell: true, subModal: true, hidePreference: true, errorMessages: true },
    },
  },
  controls: {
    gifs: {
      about:
        'Fails the next "failures" requests to the GIF provider, sets "cooldownSeconds", or takes sending down ("isSendingDown").',
      example: { failures: 1 },
      run({ failures, cooldownSeconds, isSendingDown }, { world }) {
        const state = gifStateOf(world);
        // Fields left out keep their value, and 0 clears pending failures. A new cool-down applies
        // from the next GIF sent, since the end of a running one is already stored.
        if (typeof failures === 'number') state.failures = failures;
        if (typeof cooldownSeconds === 'number') state.cooldownSeconds = cooldownSeconds;
        if (typeof isSendingDown === 'boolean') state.isSendingDown = isSendingDown;
      },
    },
  },
  thingsToTry: [
    {
      title: 'Send a GIF',
      hint: 'GIFs come with tier 2. Tap the smiley, then "GIFs"; search for "cat". A second one meets the cool-down.',
      channel: 'orla',
      before: [['subscription', { channel: 'orla', tier: '2000' }]],
    },
  ],
};
