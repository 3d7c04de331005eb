import { getViewerIdentity, type PlatformSession } from '#app/platform';

export interface ResolvedIdentity {
  userId?: string;
  login?: string;
  loggedIn: boolean;
  /** True if both ids are known, or nobody is signed in. */
  resolved: boolean;
}

const SIGNED_OUT: ResolvedIdentity = { loggedIn: false, resolved: true };

/** The viewer that an event belongs to. Resolved each time, so that no event goes to the previous viewer. */
export function resolveViewerIdentity(session: PlatformSession): ResolvedIdentity {
  if (!session.isLoggedIn) return SIGNED_OUT;
  const stored = getViewerIdentity();
  const userId = session.userId || stored.userId || undefined;
  // The stored login counts only if it was stored with the same id.
  const login = session.login || (userId && userId === stored.userId && stored.login) || undefined;
  return { userId, login, loggedIn: true, resolved: Boolean(userId && login) };
}
