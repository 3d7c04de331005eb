import type { Resolvers } from '../../part';
import type { WorldUser } from '../../world';

export const resolvers: Resolvers = {
  User: {
    subscriptionProducts: ({ id, login, isPartner, displayName }: WorldUser, _args, { world, service }) =>
      isPartner
        ? ['1000', '2000', '3000'].map((tier, index) => ({
            id: `${id}-${tier}`,
            tier,
            name: `${displayName}, tier ${index + 1}`,
            url: `${service.origin()}/subs/${login}`,
            hasGifs: index > 0,
            emotes: world.emotes.filter(({ setID }) => setID === id),
            emoteModifiers: [],
            self: { canGiftInChannel: true },
            gifting: { standard: [{ id: `${id}-${tier}-gift`, eligibility: { isEligible: true } }] },
          }))
        : [],
  },
  UserSelfConnection: {
    subscriptionBenefit: ({ user }, _args, { viewer, world }) =>
      viewer && world.subscriptions.get(viewer.id)?.has(user.id)
        ? { id: `${viewer.id}-${user.id}`, tier: '1000' }
        : null,
  },
};
