import { useMemo } from 'react';
import { type Collaborator, useCollaboration } from './query';

export interface CollaboratorGuest {
  id: string;
  login: string;
  displayName: string;
}

/** Whether a member takes part, or is about to. Somebody who was only invited doesn't. */
export const takesPart = (member: Pick<NonNullable<Collaborator>, 'status'> | null): boolean =>
  member?.status === 'ACTIVE' || member?.status === 'PENDING';

/** Who streams with a channel. `guests` includes the host and the invited; `guestCount` counts neither. */
export function useCollaboratorGuests(channelId: string | undefined, enabled: boolean) {
  const { collaborators } = useCollaboration(channelId, enabled);
  return useMemo(() => {
    const guests: CollaboratorGuest[] = [];
    let guestCount = 0;
    for (const collaborator of collaborators) {
      if (!collaborator?.user) continue;
      const { user } = collaborator;
      guests.push({ id: user.id, login: user.login ?? '', displayName: user.displayName ?? '' });
      if (user.id !== channelId && takesPart(collaborator)) guestCount++;
    }
    return { guests, guestCount };
  }, [collaborators, channelId]);
}
