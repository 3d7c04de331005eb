/*
 * Turns a channel's collaborators into its guest list, with the count and the first guest, which
 * is undefined when the list is empty. The result is memoised, so it keeps its identity until the
 * collaborators or the channel change.
 */
import { useMemo } from 'react';
import { useCollaboration } from '#app/screens/shared/collaboration/guests';
import { type CollaboratorUser, corvaleGuests, orderCorvaleCollaborators } from './order';

export type CorvaleGuest = CollaboratorUser;

/** A channel's active guests, in display order. The theatre's collaboration service keeps them current. */
export function useCorvaleCollaboration(channelId: string | undefined, enabled: boolean) {
  const { collaborators } = useCollaboration(channelId, enabled);
  return useMemo(() => {
    const guests = corvaleGuests(orderCorvaleCollaborators(collaborators, channelId), channelId);
    return { guests, guestCount: guests.length, firstGuest: guests[0], hasCollaboration: guests.length > 0 };
  }, [collaborators, channelId]);
}
