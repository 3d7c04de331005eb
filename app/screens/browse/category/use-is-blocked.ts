import { useCallback } from 'react';
import { useBlockedUserIds } from '#app/graphql/viewer';
import { useAuthOptional } from '#app/session';

/** Returns a function that tells whether the viewer has blocked a channel. It changes only with the block list. */
export function useIsBlocked(): (channel: { id: string } | null | undefined) => boolean {
  const ids = useBlockedUserIds(useAuthOptional()?.isLoggedIn ?? false);
  return useCallback((channel) => ids.has(channel?.id ?? ''), [ids]);
}
