import { useMemo } from 'react';
import { ChannelPermission, useUserPermissionStatus } from '#app/moderation/operations';

const { AddMod, RemoveMod } = ChannelPermission;
const ASKED = [AddMod, RemoveMod];

/** The viewer's permissions to add and remove moderators, which non-owners may also hold. */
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
