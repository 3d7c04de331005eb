/*
 * Supplies the boosts and campaigns that a channel page can show. Community boosts are remembered
 * per world as a set of channel ids, which played events fill and empty and a resolver reads. The
 * Lofter opportunity has no stored state: it is computed from the clock whenever it is asked for.
 * The flags are built on access from today's date and a channel's id.
 */
import { send } from '../../http';
import type { Domain } from '../../part';
import { EXAMPLE_BOOST_ID } from '../../push/examples';
import { createWorld, perWorld, requireChannel } from '../../world';
import { saleEnd } from '../subscriptions';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
const LOFTER_CHANNEL = 'pax';
const LOFTER_ROUND = 30 * MINUTE;

/**
 * Served below under a path that ends in .png but with the type image/svg+xml, and it is this type
 * that tells a browser how to read it.
 */
const MASCOT = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48">
<path d="M24 3c2 0 3 1 4 3l4 8 10 2c4 1 4 4 2 6l-7 7 2 11c0 4-3 5-6 4l-9-5-9 5c-3 1-6 0-6-4l2-11-7-7c-2-2-2-5 2-6l10-2 4-8c1-2 2-3 4-3Z" fill="#ffc83d"/>
<g fill="#4a2b0f"><circle cx="19" cy="23" r="2.2"/><circle cx="29" cy="23" r="2.2"/></g>
<g fill="#ff8f6b"><circle cx="15" cy="28" r="2.4"/><circle cx="33" cy="28" r="2.4"/></g>
<path d="M20 29q4 4 8 0" fill="none" stroke="#4a2b0f" stroke-width="2" stroke-linecap="round"/></svg>`;

const iso = (ms: number) => new Date(ms).toISOString();

/** The Lofter opportunity that runs at the time `now`. One follows another, so there is always one to see. */
function lofterOpportunityAt(now: number) {
  // Rounds are counted from the epoch, so every call within the same half hour finds the same
  // start. At 10 minutes 30 seconds into a round, elapsed is 630,000 ms, which gives 1170 seconds
  // remaining, 10 boost units and 1575 impressions.
  const elapsed = now % LOFTER_ROUND;
  const start = now - elapsed;
  // The id contains the start, so it stays the same through a round and changes with the next.
  // Rounding the remaining seconds up keeps them at 1 or more until the round is over.
  return {
    id: `lofter-${start}`,
    startedAt: iso(start),
    expiresAt: iso(start + LOFTER_ROUND),
    remainingSeconds: Math.ceil((LOFTER_ROUND - elapsed) / 1000),
    boostUnitsContributed: Math.floor(elapsed / MINUTE),
    impressionsContributed: Math.floor(elapsed / 400),
  };
}

/** The ids of the channels with a running boost. */
const boostedIdsOf = perWorld(() => new Set<string>());

export const channelPromotions: Domain = {
  title: 'Boosts and campaigns',
  // A getter: only a lively world needs the channel's id and today's date.
  get flags() {
    // The channel's id is read from a new world made just for this, so the flag fits only as long
    // as that channel has the same id in every world. The start date is midnight UTC two days ago:
    // at any time on the 14th it is the 12th at 00:00.
    return {
      promotions_boost_viewer: true,
      launch_pad_ready: true,
      lofteers: [requireChannel(createWorld(), LOFTER_CHANNEL).id],
      expiring_gift_promotion_dates: {
        startDate: iso(Math.floor(Date.now() / DAY - 2) * DAY),
        endDate: saleEnd(Date.now()),
        discountPercent: 20,
      },
    };
  },
  beforePlay: {
    'boost-start': ({ channel }, { world }) => boostedIdsOf(world).add(channel.id),
    'boost-progress': ({ channel }, { world }) => boostedIdsOf(world).add(channel.id),
    'boost-end': ({ channel }, { world }) => boostedIdsOf(world).delete(channel.id),
    'boost-cancel': ({ channel }, { world }) => boostedIdsOf(world).delete(channel.id),
  },
  resolvers: {
    Channel: {
      // Reports at most one boost per channel, with the same example id throughout. Progress
      // events add the channel as well, so a boost shows even if its start was never played.
      communityBoosts: ({ id }, _args, { world }) =>
        boostedIdsOf(world).has(id) ? [{ id: EXAMPLE_BOOST_ID }] : [],
      // Null for other channels, and for this one too while it has no stream.
      activeLofterOpportunity: ({ owner }, _args, { world }) =>
        owner.login === LOFTER_CHANNEL && owner.stream ? lofterOpportunityAt(world.now()) : null,
    },
  },
  pages: {
    '/dravenne-static-assets/subscription-mascot.png': ({ response }) =>
      send(response, 200, 'image/svg+xml', MASCOT),
  },
  thingsToTry: [
    { title: 'Lofter boosts a stream', hint: 'Expand the card above chat.', channel: LOFTER_CHANNEL },
    {
      title: 'A community boost',
      hint: 'Expand the card above chat. On /service, play "boost-end".',
      channel: 'marlow',
      steps: [
        ['play', { event: 'boost-start', channel: 'marlow' }],
        ['play', { event: 'boost-progress', channel: 'marlow' }],
      ],
    },
  ],
};
