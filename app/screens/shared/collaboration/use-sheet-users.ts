import { useMemo } from 'react';
import { useCollaboration } from './guests';
import { type CollaborationSheetUser, toCollaborationSheetUser } from './sheet-user';

/** The members of a channel's collaboration group, for its sheet. */
export function useCollaborationSheetUsers(
  channelId: string | undefined,
  enabled: boolean,
): CollaborationSheetUser[] {
  const { collaborators } = useCollaboration(channelId, enabled);
  return useMemo(
    () => collaborators.flatMap((member) => (member?.user ? [toCollaborationSheetUser(member.user)] : [])),
    [collaborators],
  );
}
