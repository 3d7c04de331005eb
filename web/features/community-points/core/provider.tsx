/*
 * Loads a channel's points data, keeps it current and publishes it through `ChannelPointsContext`.
 * Balance and goal contribution messages carry the new number and are written straight into the
 * cached query answer, while catalogue changes cause the query to be read again. Both routes end
 * in the same query result, from which the context value is derived.
 */
import { useQuery } from '@apollo/client/react';
import { type ReactNode, useMemo, useState } from 'react';
import { channelPointsSettings, communityGoals, communityPointsBalance } from '#app/pubsub/topics';
import { usePageStore, usePubsubCacheUpdater, usePushedFact } from '#web/platform';
import { ChannelPointsContext, NO_CHANNEL_POINTS } from './context';
import { toContextValue } from './context-value';
import { BALANCE_TYPES, GOAL_CONTRIBUTION, withPushedBalance, withPushedContribution } from './push-updates';
import { CHANNEL_POINTS_QUERY } from './query';

/** The messages that change what a channel offers. Redemptions share their topic, and are far more frequent. */
const CATALOGUE_CHANGE =
  /^(channel-settings-update|(automatic-reward|custom-reward|community-goal)-(created|updated|deleted))$/;
/**
 * Spreads the rereads over up to a second, so that the viewers of a channel do not all query at
 * once after a change.
 */
const REFETCH_JITTER_MS = 1000;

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
  const query = useQuery(CHANNEL_POINTS_QUERY, { variables });
  const { data, error } = query;
  const community = data?.community;

  const [firstLoaded, setFirstLoaded] = useState(community);
  // Setting state during render makes React render again at once, before the children. The id
  // check ends that loop and also keeps the baseline when the same channel is refetched; only
  // another channel replaces it.
  if (community && community.id !== firstLoaded?.id) setFirstLoaded(community);

  // This topic follows the viewer across channels, so the mutator has to check which channel a
  // message is about.
  usePubsubCacheUpdater({
    query: CHANNEL_POINTS_QUERY,
    variables,
    topic: communityPointsBalance(userID).topic ?? '',
    types: BALANCE_TYPES,
    mutator: withPushedBalance,
    skip: !userID,
  });
  // The goals topic needs the channel's id, which is known only after the query has answered.
  usePubsubCacheUpdater({
    query: CHANNEL_POINTS_QUERY,
    variables,
    topic: communityGoals(community?.id).topic ?? '',
    type: GOAL_CONTRIBUTION,
    mutator: withPushedContribution,
    skip: !community,
  });
  usePushedFact({
    topic: channelPointsSettings(community?.id).topic,
    jitterUpToMaxMS: REFETCH_JITTER_MS,
    fold({ type }, reread) {
      if (CATALOGUE_CHANGE.test(type)) reread();
    },
    query,
  });

  // An error that comes while data is present does not replace that data; `hasLoadFailed` is set
  // only when there is nothing to show. The memo matters because `toContextValue` builds new maps
  // and sets on each call.
  const value = useMemo(
    () =>
      community && firstLoaded
        ? toContextValue(community, firstLoaded)
        : { ...NO_CHANNEL_POINTS, hasLoadFailed: Boolean(error) },
    [community, firstLoaded, error],
  );
  return <ChannelPointsContext.Context value={value}>{children}</ChannelPointsContext.Context>;
}
