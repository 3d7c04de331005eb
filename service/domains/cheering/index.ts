/*
 * Assembles the cheering domain from its seed, resolvers, flag, intro image, controls and demo
 * scenarios. The controls check or convert their arguments and then leave the change to the
 * functions in actions. The preparation for 'cheer-settings' instead writes the minimums straight
 * into the state, without publishing them.
 */
import { svgPage } from '../../images/svg-page';
import type { Domain } from '../../part';
import { requireChannel, requireUser } from '../../world';
import { grantZibs, setCheered, setMinimums, setZibs } from './actions';
import { seedZibsEmotes } from './emotes';
import { resolvers } from './resolvers';
import { cheeringOf } from './state';

export { setZibs, spendZibs } from './actions';
export { readCheermote } from './state';

export const cheering: Domain = {
  title: 'Cheering',
  seed: seedZibsEmotes,
  resolvers,
  flags: { 'Pemmaro-Quick-Cheering': 'treatment' },
  pages: {
    '/subs-image-assets/promtide-cheer-intro.png': svgPage(
      25,
      25,
      '<circle cx="12.5" cy="12.5" r="12" fill="#9c3ee8"/><path d="M4 15q4-7 8.5-2.5T21 10" fill="none" stroke="#fff" stroke-width="2.5" stroke-linecap="round"/>',
    ),
  },
  controls: {
    zibs: {
      about: "Sets a viewer's Zibs balance, what they have cheered in a channel so far, or both.",
      example: { viewer: 'me', balance: 5000, channel: 'orla', cheered: 0 },
      run({ viewer = 'me', balance, channel = 'orla', cheered }, service) {
        const { world } = service;
        const user = requireUser(world, viewer);
        const amounts = [balance, cheered].filter((amount) => amount !== undefined);
        // Both amounts are checked before either is applied, so a bad one leaves the other
        // unchanged too. Zero is allowed, but a number given as a string is refused.
        if (amounts.length === 0 || amounts.some((amount) => !Number.isInteger(amount) || Number(amount) < 0))
          throw new Error('Give `balance` or `cheered` as a whole number');
        // Sets the total and the badge only. Emotes are granted by a real cheer, so reaching a
        // threshold this way doesn't unlock them.
        if (cheered !== undefined) setCheered(world, user, requireChannel(world, channel), Number(cheered));
        if (balance !== undefined) setZibs(service, user, Number(balance));
      },
    },
    'zibs-grant': {
      about: 'Grants a viewer bonus Zibs.',
      example: { viewer: 'me', zibs: 500 },
      run({ viewer = 'me', zibs = 500 }, service) {
        // Unlike the zibs control this refuses 0, since the amount is added to the balance rather
        // than put in its place.
        if (!Number.isInteger(zibs) || Number(zibs) < 1) throw new Error('Grant a whole number of Zibs');
        grantZibs(service, requireUser(service.world, viewer), Number(zibs));
      },
    },
    'cheer-minimum': {
      about: "Sets a channel's smallest cheer, and the smallest amount of each cheermote in it.",
      example: { channel: 'orla', minimum: 500, emoteMinimum: 1 },
      // A missing, zero or non-numeric value becomes 1. Both minimums are replaced together, so
      // leaving out emoteMinimum sets it back to 1.
      run: ({ channel, minimum, emoteMinimum }, service) =>
        setMinimums(service, requireChannel(service.world, channel), {
          cheerMinimumZibs: Number(minimum) || 1,
          emoteMinimumZibs: Number(emoteMinimum) || 1,
        }),
    },
  },
  beforePlay: {
    'cheer-settings'({ channel }, { world }) {
      // With these values a cheer may total as little as 1, but each cheermote in it needs 10, so
      // "Cheer5" is refused for its emote amount.
      cheeringOf(world).minimums.set(channel.id, { cheerMinimumZibs: 1, emoteMinimumZibs: 10 });
    },
  },
  thingsToTry: [
    { title: 'Cheer', hint: 'Send "Cheer100 hi". "Cheer5000" is more than you have.', channel: 'orla' },
    {
      title: 'Quick cheer',
      hint: 'Rotate the phone, put chat over the video and press its Zibs button. Tap amounts to stack them.',
      channel: 'orla',
    },
    {
      title: 'A channel with a cheer minimum',
      hint: 'Type "Cheer100".',
      channel: 'pax',
      steps: [['cheer-minimum', { channel: 'pax', minimum: 500 }]],
    },
  ],
};
