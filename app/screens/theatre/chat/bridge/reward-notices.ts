import type { ChatStore } from '#app/chat';
import {
  type CelebrationRedemption,
  channelPointsCelebrationRedeemed,
  channelPointsRewardRedeemed,
  type RewardRedemption,
  usePubsubTopicOptional,
} from '#app/pubsub';

/** Adds a line for each redemption that comes without a chat message of its own. */
export function useSynthesizedRewardNotices(
  chatStore: ChatStore,
  channelID: string | undefined,
  channel: string,
): void {
  function push(redemption: RewardRedemption | CelebrationRedemption): void {
    const celebrationEmote = 'celebrationEmote' in redemption && redemption.celebrationEmote;
    chatStore.getState().pushRewardRedemption({
      type: 'channelpointsreward',
      id: redemption.redemptionId,
      vmxSentTs: redemption.redeemedAtMs,
      channel,
      user: redemption.userLogin,
      userId: redemption.userId,
      displayName: redemption.userDisplayName,
      body: '',
      color: '',
      badges: new Map(),
      emotes: [],
      isAction: false,
      isFirstMessage: false,
      rewardId: redemption.rewardId,
      ...(celebrationEmote && { celebrationEmote }),
    });
  }
  usePubsubTopicOptional(channelPointsRewardRedeemed(channelID), push);
  usePubsubTopicOptional(channelPointsCelebrationRedeemed(channelID), push);
}
