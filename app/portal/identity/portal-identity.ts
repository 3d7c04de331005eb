import { useMemo } from 'react';
import { useCurrentUser } from '#app/graphql/viewer';
import { usePlatform } from '#app/platform';
import { useAuth } from '#app/session';
import { resolveViewerId } from './viewer-id';

/** The viewer as portal pages receive them. */
export interface PortalIdentity {
  userId: string;
  login: string;
  displayName: string;
  authToken: string;
  isStaff: boolean;
  deviceId: string;
  language: string;
}

/** `ready` is true once a page may open: the identity is known, the viewer is anonymous, or none is required. */
export function usePortalIdentity(required = true): { identity: PortalIdentity | null; ready: boolean } {
  const { token, isLoggedIn } = useAuth();
  const { session } = usePlatform();
  const user = useCurrentUser(required && isLoggedIn);

  const authToken = required ? token : null;
  const userId = resolveViewerId(session.userId, user?.id);
  const login = session.login ?? user?.login ?? '';
  const displayName = user?.displayName ?? '';
  const isStaff = user?.isStaff ?? false;
  const { deviceId, languageCode: language = 'en' } = session;
  const identity = useMemo(
    () =>
      authToken && userId ? { userId, login, displayName, authToken, isStaff, deviceId, language } : null,
    [userId, login, displayName, authToken, isStaff, deviceId, language],
  );

  const isAnonymous = !session.userId && !token;
  const ready = !required || isAnonymous || identity !== null;
  return useMemo(() => ({ identity, ready }), [identity, ready]);
}
