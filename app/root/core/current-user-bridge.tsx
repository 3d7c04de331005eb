import { useEffect } from 'react';
import { useCurrentUser } from '#app/graphql/viewer';
import { usePlatform } from '#app/platform';
import type { Viewer } from './run-services';

/** Reports the current-user query's result to the app core. */
export function CurrentUserSessionBridge({ onResolved }: { onResolved(user: Viewer | null): void }) {
  const { id, login } = useCurrentUser(usePlatform().session.isLoggedIn) ?? {};
  useEffect(() => onResolved(id && login ? { id, login } : null), [id, login, onResolved]);
  return null;
}
