/*
 * Sets up the moderators' widgets: starting data for Marlow's channel, the resolvers, a plain page
 * for the popout and two controls. The seed and the controls write through the same helpers, so a
 * control can later change what the seed began with.
 */
import { sendPage } from '../../http';
import type { Domain } from '../../part';
import { requireChannel } from '../../world';
import { earlierRequestsOf, fillModerators } from './fixtures';
import { resolvers } from './resolvers';

const WIDGETS = '/wv/moderation/mod-view-widgets?channel=marlow';
const LOG_IN = 'Log in as "me" with "me-password".';

/** The widgets of the moderators' workspace under /wv/. */
export const modWidgets: Domain = {
  title: 'Moderation widgets',
  seed(world) {
    const marlow = requireChannel(world, 'marlow');
    // Lies below the limit of 50 in the resolvers, so it is reported exactly.
    earlierRequestsOf(world).set(marlow.id, 7);
    marlow.costreamingAllowlist = [requireChannel(world, 'juniper')];
    if (world.isLively) fillModerators(world, marlow);
  },
  resolvers,
  pages: {
    '/www/popout/': ({ response }) =>
      sendPage(response, 'Moderation tool', 'The main site shows this tool in a window of its own.'),
  },
  controls: {
    'fill-moderators': {
      about: 'Gives a channel 24 more moderators.',
      example: { channel: 'marlow' },
      // Running this again for a channel finds the accounts by login and creates no second set.
      run: ({ channel }, { world }) => fillModerators(world, requireChannel(world, channel)),
    },
    'waiting-requests': {
      about: 'Sets how many reward requests wait from earlier streams. The service counts up to 50.',
      example: { channel: 'marlow', count: 60 },
      // Replaces the former number instead of adding to it: 60 is reported as 50 with
      // `isCountAtMaximum` set. `void` drops the map that `set` returns.
      run: ({ channel, count }, { world }) =>
        void earlierRequestsOf(world).set(requireChannel(world, channel).id, Number(count)),
    },
  },
  thingsToTry: [
    {
      title: 'Marlow’s moderation widgets',
      hint: `${LOG_IN} "Edit widgets" switches them and drags them into order.`,
      path: WIDGETS,
    },
    {
      title: 'Filter held messages',
      hint: `${LOG_IN} Untick a reason in the VodeDer queue.`,
      path: WIDGETS,
      steps: ['that darn bridge again', 'what a scoundrel', 'cheap followers here'].map((text) => [
        'chat-say',
        { channel: 'marlow', login: 'mira', text },
      ]),
    },
  ],
};
