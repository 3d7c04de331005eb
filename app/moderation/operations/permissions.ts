import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { graphql } from '#app/graphql';
import { CURRENT_USER_QUERY } from '#app/graphql/viewer';

/** What a moderator may do in a channel, as the service names it. */
export const ChannelPermission = {
  AddMod: 'moderation.roles.mod:add',
  RemoveMod: 'moderation.roles.mod:remove',
  ViewLowTrustUserTreatment: 'moderation.low_trust_users.treatment:view',
  ViewUserAccountAge: 'moderation.vmcl.user_account_age:view',
  BanUserInChannel: 'moderation.chatters.ban:add',
  UnbanUserInChannel: 'moderation.chatters.ban:remove',
  TimeoutUserInChannel: 'moderation.chatters.timeout:add',
  UntimeoutUserInChannel: 'moderation.chatters.timeout:remove',
  DeleteChatMessage: 'chat.message:delete',
  DeleteModComments: 'moderation.vmcl.mod_comments:delete',
  ViewUserModerationActions: 'moderation.vmcl.viewer_card.mod_logs:view',
  ViewModeratorStrikeStatus: 'moderation.chatters.strike_status:view',
  SendShoutout: 'chat.shoutout:send',
} as const;

export const USER_HAS_CHANNEL_PERMISSIONS_QUERY = graphql(`
  query UserHasChannelPermissions($channelID: ID!, $userID: ID!, $permissions: [String!]!) {
    channel(id: $channelID) {
      id
      hasPermissions(userID: $userID, permissions: $permissions) {
        permission
        hasPermission
      }
    }
  }
`);

/**
 * The viewer's permissions in a channel. The owner has all; one missing from the response is denied. Pass a
 * list with a stable identity.
 */
export function useUserPermissionStatus(
  channelID: string | null | undefined,
  permissions: readonly string[] | null | undefined,
): { isLoading: boolean; permissions: Readonly<Record<string, boolean>> } {
  const viewer = useQuery(CURRENT_USER_QUERY, { fetchPolicy: 'cache-only' });
  const userID = viewer.data?.currentUser?.id ?? '';
  const asked = useMemo(() => [...new Set(permissions)], [permissions]);
  const isOwner = userID !== '' && userID === channelID;
  const { data, loading } = useQuery(USER_HAS_CHANNEL_PERMISSIONS_QUERY, {
    variables: { channelID: channelID ?? '', userID, permissions: asked },
    errorPolicy: 'all',
    skip: !channelID?.trim() || !userID.trim() || isOwner || asked.length === 0,
  });
  const answers = data?.channel?.hasPermissions;
  const held = useMemo(
    () =>
      Object.fromEntries(
        isOwner
          ? asked.map((permission) => [permission, true])
          : (answers ?? []).map(({ permission, hasPermission }) => [permission, hasPermission === true]),
      ),
    [isOwner, asked, answers],
  );
  return { isLoading: loading, permissions: held };
}
