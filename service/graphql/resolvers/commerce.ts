import type { WorldUser } from '../../world';
import type { Resolvers } from '../fields';

export const commerce: Resolvers = {
  User: {
    subscriptionProducts: ({ id, isPartner, displayName }: WorldUser, _args, { world }) =>
      isPartner
        ? ['1000', '2000', '3000'].map((tier, index) => ({
            id: `${id}-${tier}`,
            tier,
            name: `${displayName}, tier ${index + 1}`,
            hasGifs: index > 0,
            emotes: world.emotes.filter(({ setID }) => setID === id),
            emoteModifiers: [],
            self: { canGiftInChannel: true },
          }))
        : [],
  },
  UserSelf: {
    subscriptionBenefit: ({ user }, _args, { viewer, world }) =>
      viewer && world.subscriptions.get(viewer.id)?.has(user.id)
        ? { id: `${viewer.id}-${user.id}`, tier: '1000' }
        : null,
  },
};
