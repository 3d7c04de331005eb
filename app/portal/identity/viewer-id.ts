import { useCurrentUser } from '#app/graphql/viewer';
import { usePlatform } from '#app/platform';
import { useAuth } from '#app/session';

type MaybeId = string | null | undefined;

export const resolveViewerId = (sessionUserId: MaybeId, queriedUserId: MaybeId): string | null =>
  sessionUserId || queriedUserId || null;

/** The viewer's user id. Right after a login the current-user query knows it before the session does. */
export function useResolvedViewerId(): string | null {
  const { userId } = usePlatform().session;
  return resolveViewerId(userId, useCurrentUser(useAuth().isLoggedIn)?.id);
}
