import { useMemo } from 'react';
import { ChannelPermission, useUserPermissionStatus } from '#app/moderation/operations';

const { AddMod, RemoveMod } = ChannelPermission;
const ASKED = [AddMod, RemoveMod];

/** The rights to make and unmake moderators, which some have who don't own the channel. */
export function useChatCommandModPermissions(
  channelID: string | null | undefined,
  enabled: boolean,
): ReadonlySet<string> {
  const { permissions } = useUserPermissionStatus(channelID, enabled ? ASKED : null);
  const mayAdd = permissions[AddMod] === true;
  const mayRemove = permissions[RemoveMod] === true;
  return useMemo(
    () => new Set([...(mayAdd ? [AddMod] : []), ...(mayRemove ? [RemoveMod] : [])]),
    [mayAdd, mayRemove],
  );
}
