import { useApolloClient } from '@apollo/client/react';
import {
  channelPointsSettings,
  communityGoals,
  communityPointsBalance,
  rewardSettings,
  usePubsubTopicOptional,
} from '#app/pubsub';
import {
  applyChannelPointsRewardUpdate,
  applyChannelPointsSettingsUpdate,
  applyCommunityGoalUpdate,
  applyPointsBalance,
  type ChannelPointsAnswer,
  updateCachedChannelPoints,
} from './model';

/** Keeps a channel's cached points current from push messages: balance, rewards, settings and goals. */
export function useChannelPointsFolds(
  channelLogin: string,
  channelId: string | undefined,
  viewerId: string | undefined,
): void {
  const { cache } = useApolloClient();
  const folding =
    <Message>(fold: (answer: ChannelPointsAnswer, message: Message) => ChannelPointsAnswer) =>
    (message: Message) =>
      updateCachedChannelPoints(cache, channelLogin, (answer) => fold(answer, message));

  usePubsubTopicOptional(
    communityPointsBalance(viewerId),
    folding((answer, { channelID, balance }) =>
      channelID === channelId ? applyPointsBalance(answer, balance) : answer,
    ),
  );
  usePubsubTopicOptional(rewardSettings(channelId), folding(applyChannelPointsRewardUpdate));
  usePubsubTopicOptional(channelPointsSettings(channelId), folding(applyChannelPointsSettingsUpdate));
  usePubsubTopicOptional(communityGoals(channelId), folding(applyCommunityGoalUpdate));
}
