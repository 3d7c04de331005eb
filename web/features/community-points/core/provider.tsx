import { useQuery } from '@apollo/client/react';
import { type ReactNode, useMemo, useState } from 'react';
import * as v from 'valibot';
import { noop } from '#app/platform';
import { channelPointsSettings, communityPointsBalance } from '#app/pubsub/topics';
import {
  type PubsubMessage,
  readPushData,
  usePageStore,
  usePubsubCacheUpdater,
  usePubsubListener,
} from '#web/platform';
import { ChannelPointsContext, NO_CHANNEL_POINTS } from './context';
import { toContextValue } from './context-value';
import { CHANNEL_POINTS_QUERY, type ChannelPointsAnswer } from './query';

const BALANCE_TYPES = ['points-balance', 'points-earned', 'points-spent'];
const BALANCE_UPDATE = v.object({ balance: v.object({ channel_id: v.string(), balance: v.number() }) });

/** The messages that change what a channel offers. Redemptions share their topic, and are far more frequent. */
const CATALOGUE_CHANGE =
  /^(channel-settings-update|(automatic-reward|custom-reward|community-goal)-(created|updated|deleted))$/;
const REFETCH_JITTER_MS = 1000;

function withPushedBalance(message: PubsubMessage, answer: ChannelPointsAnswer): ChannelPointsAnswer {
  const update = readPushData(message, message.type, BALANCE_UPDATE)?.balance;
  const { community } = answer;
  const channel = community?.channel;
  if (!community || !channel?.self?.communityPoints || update?.channel_id !== community.id) return answer;
  const self = {
    ...channel.self,
    communityPoints: { ...channel.self.communityPoints, balance: update.balance },
  };
  return { ...answer, community: { ...community, channel: { ...channel, self } } };
}

/** Fills `ChannelPointsContext` for a channel, and keeps the balance and the rewards current. */
export function ChannelPointsProvider({
  channelLogin,
  children,
}: {
  channelLogin: string;
  children?: ReactNode;
}) {
  const userID = usePageStore((state) => state.currentUser?.id);
  const variables = { channelLogin };
  const { data, refetch } = useQuery(CHANNEL_POINTS_QUERY, { variables });
  const community = data?.community;

  const [firstLoaded, setFirstLoaded] = useState(community);
  if (community && community.id !== firstLoaded?.id) setFirstLoaded(community);

  usePubsubCacheUpdater({
    query: CHANNEL_POINTS_QUERY,
    variables,
    topic: communityPointsBalance(userID).topic ?? '',
    types: BALANCE_TYPES,
    mutator: withPushedBalance,
    skip: !userID,
  });
  usePubsubListener({
    topic: channelPointsSettings(community?.id).topic,
    jitterUpToMaxMS: REFETCH_JITTER_MS,
    onMessage({ type }) {
      if (CATALOGUE_CHANGE.test(type)) refetch().catch(noop);
    },
  });

  const value = useMemo(
    () => (community && firstLoaded ? toContextValue(community, firstLoaded) : NO_CHANNEL_POINTS),
    [community, firstLoaded],
  );
  return <ChannelPointsContext.Context value={value}>{children}</ChannelPointsContext.Context>;
}
