import { useMemo } from 'react';
import { takesPart, useCollaboration } from './query';

export interface CollaboratorGuest {
  id: string;
  login: string;
  displayName: string;
}

/**
 * Who streams with a channel. `guests` includes the host and the invited; `guestCount` counts neither. What is cached is
 * not requested again: `useCollaboratorList` keeps it current.
 */
export function useCollaboratorGuests(channelId: string | undefined, enabled: boolean) {
  const { collaborators } = useCollaboration(channelId, enabled, 'cache-first');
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
