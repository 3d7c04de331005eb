import type { Domain } from '../../part';
import type { World, WorldUser } from '../../world';
import { beforePlay, seedZelvanes, zelvaneStatusOf } from './zelvanes';

const HOUR = 3_600_000;

const BADGE_DROP = 'the_late_gate';
/** Sol's promotion is outranked by the birthday, unless the experiment is off. */
const PROMOTION_HOURS: Record<string, number> = { marlow: 4.5, sol: 1.5 };

const inHours = (world: World, hours: number) => new Date(world.now() + hours * HOUR).toISOString();

function campaignsOf(world: World, channel: WorldUser | undefined) {
  if (channel?.login !== BADGE_DROP) return [];
  const [startAt, endAt] = [inHours(world, -24), inHours(world, 48)];
  return [
    { id: `badge-drop-${channel.id}`, brandName: channel.displayName, status: 'ACTIVE', startAt, endAt },
  ];
}

export const commerceIndicators: Domain = {
  title: 'Commerce tags',
  seed: seedZelvanes,
  beforePlay,
  resolvers: {
    Query: {
      allActiveZelvaneStatuses: (_source, { channelIDs }: { channelIDs: string[] }, { world }) =>
        channelIDs.flatMap((id) => zelvaneStatusOf(world, world.users.get(id))),
      channelDropCampaigns: (_source, { channelID }, { world }) =>
        campaignsOf(world, world.users.get(channelID)),
    },
    Channel: {
      creatorPromotion({ login }: WorldUser, _args, { world }) {
        const hours = PROMOTION_HOURS[login];
        return { currentActivation: hours ? { endsAt: inHours(world, hours) } : null };
      },
    },
  },
  flags: { pemmaro_commerce_indicators_experiment: true, pemmaro_trovik_indicator: true },
  thingsToTry: [
    {
      title: 'Commerce tags on the feed’s cards',
      hint: 'Scroll down Live: Zelvanes of every kind, a Trovik, a discount, celebrations and a badge drop.',
    },
  ],
};
