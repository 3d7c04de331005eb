import { useMemo } from 'react';
import { useCollaboration } from './guests';
import { type CollaborationSheetUser, toCollaborationSheetUser } from './sheet-user';

/** Who streams together with a channel, itself included. */
export function useCollaborationSheetUsers(
  channelId: string | undefined,
  enabled: boolean,
): CollaborationSheetUser[] {
  const { participants } = useCollaboration(channelId, enabled);
  return useMemo(
    () => participants.flatMap((member) => (member?.user ? [toCollaborationSheetUser(member.user)] : [])),
    [participants],
  );
}
