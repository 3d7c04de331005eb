import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
import { CURRENT_USER_QUERY, useCurrentUser } from '#app/graphql/viewer';
import { usePlatformOrNull, type ViewerId } from '#app/platform';
import { type FactReader, selfRoleChange, usePushedFact } from '#app/pubsub';
import { useAuth } from '#app/session';

export const CHAT_CHANNEL_DATA_QUERY = graphql(`
  query Chat_ChannelData($channelLogin: String!) {
    channel: user(login: $channelLogin) {
      id
      login
      displayName
      self {
        isEditor
        isModerator
        isVIP
        subscriptionBenefit {
          id
          tier
        }
      }
    }
  }
`);

/** Who the viewer is in a channel's chat. */
export interface CurrentUserChatPermissions {
  isCurrentUserEditor: boolean;
  /** True if the viewer may moderate here, as the channel's owner and the service's own people also may. */
  isCurrentUserModerator: boolean;
  isCurrentUserVIP: boolean;
  isStaff: boolean;
  isSiteAdmin: boolean;
  isCurrentUserSubscribed: boolean;
  /** The tier of the viewer's subscription: "1000", "2000" or "3000". */
  currentUserSubscriptionTier: string | null;
}

const NOBODY: CurrentUserChatPermissions = Object.freeze({
  isCurrentUserEditor: false,
  isCurrentUserModerator: false,
  isCurrentUserVIP: false,
  isStaff: false,
  isSiteAdmin: false,
  isCurrentUserSubscribed: false,
  currentUserSubscriptionTier: null,
});

export function getCurrentUserChatPermissions({
  channelData,
  userData,
}: {
  channelData: DocumentType<typeof CHAT_CHANNEL_DATA_QUERY> | null | undefined;
  userData: DocumentType<typeof CURRENT_USER_QUERY> | null | undefined;
}): CurrentUserChatPermissions {
  const channel = channelData?.channel;
  const user = userData?.currentUser;
  if (!user || !channel?.self) return NOBODY;
  const { isEditor, isModerator, isVIP, subscriptionBenefit } = channel.self;
  const { isStaff, isGlobalMod, isSiteAdmin } = user.roles ?? {};
  return {
    isCurrentUserEditor: isEditor === true,
    isCurrentUserModerator: Boolean(
      isModerator || (user.login && user.login === channel.login) || isGlobalMod || isSiteAdmin,
    ),
    isCurrentUserVIP: isVIP === true,
    isStaff: isStaff === true,
    isSiteAdmin: isSiteAdmin === true,
    isCurrentUserSubscribed: Boolean(subscriptionBenefit),
    currentUserSubscriptionTier: subscriptionBenefit?.tier ?? null,
  };
}

/** Refetches `query` when the viewer gains or loses a role in the channel, or may have done so unheard. */
export function useLiveUpdateRoles({
  currentUserID,
  channelID,
  query,
}: {
  currentUserID: ViewerId;
  channelID: string | null | undefined;
  /** The caller's query, whose answer depends on the role. */
  query: FactReader['query'];
}): void {
  usePushedFact(selfRoleChange(currentUserID, channelID), {
    fold({ targetUserID }, reread) {
      if (currentUserID && targetUserID === currentUserID) reread();
    },
    query,
    newStreamOf: null,
  });
}

/** The viewer's roles in a channel's chat. Until `settled`, a false flag only means "not loaded yet". */
export function useCurrentUserChatPermissions({
  channelID,
  channelLogin,
  isLoggedIn,
}: {
  channelID: string | null | undefined;
  channelLogin: string;
  isLoggedIn: boolean;
}): CurrentUserChatPermissions & { settled: boolean } {
  const channel = useQuery(CHAT_CHANNEL_DATA_QUERY, {
    variables: { channelLogin },
    skip: channelLogin === '' || !isLoggedIn,
  });
  const user = useQuery(CURRENT_USER_QUERY, { skip: !isLoggedIn });
  // Right after a login both queries load again. A role that changes meanwhile would be missed without an id.
  const userId = usePlatformOrNull()?.session.userId;
  useLiveUpdateRoles({
    currentUserID: isLoggedIn ? (userId ?? user.data?.currentUser?.id) : null,
    channelID,
    query: channel,
  });
  const hasChannel = channelLogin === '' || Boolean(channel.data || channel.error);
  const settled = !isLoggedIn || (hasChannel && Boolean(user.data || user.error));
  const [channelData, userData] = [channel.data, user.data];
  return useMemo(
    () => ({ ...getCurrentUserChatPermissions({ channelData, userData }), settled }),
    [channelData, userData, settled],
  );
}

export interface ChannelViewerPrivilege {
  privilege: 'broadcaster' | 'moderator' | 'viewer';
  settled: boolean;
}

export function useChannelViewerPrivilege({
  channelID,
  channelLogin,
}: {
  channelID: string | null | undefined;
  channelLogin: string;
}): ChannelViewerPrivilege {
  const { isLoggedIn } = useAuth();
  const viewerID = useCurrentUser(isLoggedIn)?.id;
  const { isCurrentUserModerator, settled } = useCurrentUserChatPermissions({
    channelID,
    channelLogin,
    isLoggedIn,
  });
  const isOwner = viewerID !== undefined && viewerID === channelID;
  const privilege = isOwner ? 'broadcaster' : isCurrentUserModerator ? 'moderator' : 'viewer';
  return useMemo(() => ({ privilege, settled }), [privilege, settled]);
}
