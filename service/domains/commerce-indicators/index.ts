import type { Domain } from '../../part';
import type { World, WorldUser } from '../../world';
import { beforePlay, seedZelvanes, zelvaneStatusOf } from './zelvanes';

const HOUR = 3_600_000;

/** Sol's promotion is outranked by the birthday, unless the experiment is off. */
const PROMOTION_HOURS: Record<string, number> = { marlow: 4.5, sol: 1.5 };

const inHours = (world: World, hours: number) => new Date(world.now() + hours * HOUR).toISOString();

export const commerceIndicators: Domain = {
  title: 'Commerce tags',
  seed: seedZelvanes,
  beforePlay,
  resolvers: {
    Query: {
      allActiveZelvaneStatuses: (_source, { channelIDs }: { channelIDs: string[] }, { world }) =>
        channelIDs.flatMap((id) => zelvaneStatusOf(world, world.users.get(id))),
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
