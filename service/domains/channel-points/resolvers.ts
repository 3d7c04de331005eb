/*
 * Answers the GraphQL fields and mutations for channel points. Queries read the channel's settings
 * and the viewer's wallet and reshape them for the schema. The three mutations that spend points
 * share one wrapper, which finds the channel, checks that points are on and turns an error code
 * into the answer's shape.
 */
import type { Resolver, Resolvers, ServiceContext } from '../../part';
import { type Account, claimBonus } from './actions';
import type { CustomReward } from './catalogue';
import { redeemCustomReward, sendRewardMessage } from './redemptions';
import { isInStock, multipliersOf, pointsSettingsOf, walletOf } from './state';

/** A mutation that spends points. `spend` returns an error code, or null. */
const spending =
  <Input>(spend: (service: ServiceContext, account: Account, input: Input) => string | null): Resolver =>
  (_source, { input }, { service, viewer, world }) => {
    // The channel comes from the client by id and may not exist. An unknown channel, a missing
    // viewer and disabled points all give 'FORBIDDEN', and `spend` never runs.
    const channel = world.users.get(input.channelID);
    if (!viewer || !channel || !pointsSettingsOf(world, channel).isEnabled) {
      return { error: { code: 'FORBIDDEN' } };
    }
    // The wallet is read after this call, so the balance returned already includes the charge. A
    // null code makes the error null, which is what tells a client of success.
    const code = spend(service, { viewer, channel }, input);
    return { balance: walletOf(world, viewer, channel).balance, error: code && { code } };
  };

export const resolvers: Resolvers = {
  Channel: {
    // Spreads the settings into a new object, so adding `channel` does not alter the stored ones.
    communityPointsSettings: ({ owner }, _args, { world }) => ({
      ...pointsSettingsOf(world, owner),
      channel: owner,
    }),
  },
  ChannelSelfEdge: {
    // Null without a viewer or with points turned off, so no wallet is read in those cases.
    communityPoints({ user: channel }, _args, { viewer, world }) {
      if (!viewer || !pointsSettingsOf(world, channel).isEnabled) return null;
      // The redemptions are matched against the present rewards below. A reward that was deleted
      // drops out even though its count is still in the wallet.
      const { balance, claimId, redemptions } = walletOf(world, viewer, channel);
      return {
        channel,
        balance,
        availableClaim: claimId && { id: claimId },
        activeMultipliers: multipliersOf(world, viewer, channel),
        userRedemptions: pointsSettingsOf(world, channel)
          .customRewards.filter(({ id }) => redemptions.has(id))
          .map((reward) => ({ reward, userRedemptionsCurrentStream: redemptions.get(reward.id) })),
      };
    },
  },
  CommunityPointsCustomReward: {
    // Worked out at query time, because a cooldown can end without any change to the reward.
    isInStock: (reward: CustomReward, _args, { world }) => isInStock(world, reward),
    // A limit is stored as a plain number with 0 for off, and the schema wants a separate flag: 0
    // gives isEnabled false, 1 gives true.
    maxPerStreamSetting: ({ maxPerStream }: CustomReward) => ({ isEnabled: maxPerStream > 0, maxPerStream }),
    maxPerUserPerStreamSetting: ({ maxPerUserPerStream }: CustomReward) => ({
      isEnabled: maxPerUserPerStream > 0,
      maxPerUserPerStream,
    }),
    globalCooldownSetting: ({ cooldownSeconds }: CustomReward) => ({
      isEnabled: cooldownSeconds > 0,
      globalCooldownSeconds: cooldownSeconds,
    }),
  },
  Mutation: {
    redeemCommunityPointsCustomReward: spending(redeemCustomReward),
    sendHighlightedChatMessage: spending(sendRewardMessage('SEND_HIGHLIGHTED_MESSAGE')),
    sendChatMessageThroughSubscriberMode: spending(sendRewardMessage('SINGLE_MESSAGE_BYPASS_SUB_MODE')),
    // Does not use `spending`, because claimBonus returns the whole answer and not just an error
    // code.
    claimCommunityPoints(_source, { input }, { service, viewer, world }) {
      const channel = world.users.get(input.channelID);
      if (!viewer || !channel) return { error: { code: 'FORBIDDEN' } };
      return claimBonus(service, { viewer, channel }, input.claimID);
    },
  },
};
