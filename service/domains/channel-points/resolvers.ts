import type { Resolvers } from '../../part';
import { claimBonus } from './actions';
import { multipliersOf, pointsSettingsOf, walletOf } from './state';

export const resolvers: Resolvers = {
  Channel: {
    communityPointsSettings: ({ owner }, _args, { world }) => pointsSettingsOf(world, owner),
  },
  ChannelSelfEdge: {
    communityPoints({ user: channel }, _args, { viewer, world }) {
      if (!viewer || !pointsSettingsOf(world, channel).isEnabled) return null;
      const { balance, claimId } = walletOf(world, viewer, channel);
      return {
        balance,
        availableClaim: claimId && { id: claimId },
        activeMultipliers: multipliersOf(world, viewer, channel),
        userRedemptions: [],
      };
    },
  },
  Mutation: {
    claimCommunityPoints(_source, { input }, { service, viewer, world }) {
      const channel = world.users.get(input.channelID);
      if (!viewer || !channel) return { error: { code: 'FORBIDDEN' } };
      return claimBonus(service, { viewer, channel }, input.claimID);
    },
  },
};
