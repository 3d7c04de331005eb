import { useEffect } from 'react';
import { useCurrentUser } from '#app/graphql/viewer';
import type { Viewer } from './run-services';

/** Reports the current-user query's result to the app core. */
export function CurrentUserSessionBridge({
  enabled,
  onResolved,
}: {
  enabled: boolean;
  onResolved(user: Viewer | null): void;
}) {
  const { id, login } = useCurrentUser(enabled) ?? {};
  useEffect(() => onResolved(id && login ? { id, login } : null), [id, login, onResolved]);
  return null;
}
