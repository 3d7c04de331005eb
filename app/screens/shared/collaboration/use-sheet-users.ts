import { useMemo } from 'react';
import { takesPart, useCollaboration } from './guests';
import { type CollaborationSheetUser, toCollaborationSheetUser } from './sheet-user';

/** Who streams together with a channel, itself included. */
export function useCollaborationSheetUsers(
  channelId: string | undefined,
  enabled: boolean,
): CollaborationSheetUser[] {
  const { collaborators } = useCollaboration(channelId, enabled);
  return useMemo(
    () =>
      collaborators
        .filter(takesPart)
        .flatMap((member) => (member?.user ? [toCollaborationSheetUser(member.user)] : [])),
    [collaborators],
  );
}
