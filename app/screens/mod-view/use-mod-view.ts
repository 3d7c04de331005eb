import { useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { useLiveUpdateRoles } from '#app/moderation/current-user';
import { noop, usePlatform } from '#app/platform';
import { broadcastSettingsUpdate, useIsChannelLive, usePushedFact } from '#app/pubsub';

const MOD_VIEW_QUERY = graphql(`
  query ModView($channelID: ID!, $userID: ID!, $isOwner: Boolean!) {
    broadcaster: user(id: $channelID) {
      id
      login
      displayName
      profileImageURL(width: 70)
      broadcastSettings { id title }
      stream { id }
    }
    channel(id: $channelID) @skip(if: $isOwner) {
      id
      hasPermission(userID: $userID, permission: "moderation.moderator_view:view")
    }
  }
`);

const MOD_VIEW_CHANNEL_QUERY = graphql(`
  query ModViewChannel($channelID: ID!) {
    user(id: $channelID) { ...StandaloneChannel }
  }
`);

export type ModViewStatus = 'loading' | 'failed' | 'signed-out' | 'denied' | 'allowed';

/** The channel, and whether the viewer may moderate it: its owner may, and whoever holds the permission. */
export function useModView(channelID: string) {
  const { isLoggedIn, userId } = usePlatform().session;
  const isOwner = userId === channelID;
  const view = useQuery(MOD_VIEW_QUERY, {
    variables: { channelID, userID: userId ?? '', isOwner },
    skip: !userId || !channelID,
    // The permission may have changed since the last visit.
    fetchPolicy: 'network-only',
    nextFetchPolicy: 'cache-first',
  });
  const chat = useQuery(MOD_VIEW_CHANNEL_QUERY, { variables: { channelID }, skip: !userId || !channelID });
  const chatChannel = (chat.data ?? chat.previousData)?.user;
  const broadcaster = view.data?.broadcaster;

  const query = {
    loading: view.loading || chat.loading,
    error: view.error ?? chat.error,
    refetch: () => Promise.all([view.refetch(), chat.refetch()]),
  };
  useLiveUpdateRoles({ currentUserID: userId, channelID, query });
  usePushedFact(broadcastSettingsUpdate(userId && channelID), {
    fold: (_message, reread) => reread(),
    query,
    newStreamOf: channelID,
  });

  function status(): ModViewStatus {
    if (!isLoggedIn) return 'signed-out';
    if (!channelID) return 'denied';
    if (!view.data) return view.error && !view.loading ? 'failed' : 'loading';
    if (!broadcaster || !(isOwner || view.data.channel?.hasPermission)) return 'denied';
    if (chatChannel?.id === channelID) return 'allowed';
    return chat.loading ? 'loading' : 'failed';
  }

  return {
    status: status(),
    isOwner,
    isLive: useIsChannelLive(channelID, Boolean(broadcaster?.stream)),
    broadcaster,
    chatChannel,
    retry: () => void query.refetch().catch(noop),
  };
}
