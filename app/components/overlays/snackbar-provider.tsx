import { type ReactNode, useCallback, useMemo, useState } from 'react';
import { accessibility } from '#app/platform';
import {
  type QueuedSnackbar,
  type SnackbarActions,
  SnackbarActionsContext,
  SnackbarClaimContext,
  SnackbarQueueContext,
  useSnackbarClaim,
} from './snackbar-context';
import { SnackbarHost } from './snackbar-host';

/**
 * Something that covers what lies beneath, as a sheet does: snackbars show in it while it is there. A host of its own
 * somewhere inside takes them over.
 */
export function SnackbarSurface({ children }: { children?: ReactNode }) {
  useSnackbarClaim(true);
  const [claims, setClaims] = useState(0);
  const acquire = useCallback(() => setClaims((count) => count + 1), []);
  const release = useCallback(() => setClaims((count) => Math.max(0, count - 1)), []);
  const claimed = claims > 0;
  const claim = useMemo(() => ({ claimed, acquire, release }), [claimed, acquire, release]);
  return (
    <SnackbarClaimContext value={claim}>
      {children}
      <SnackbarHost isAppRoot />
    </SnackbarClaimContext>
  );
}

// Of the process: each surface of the app has a provider.
let added = 0;

export function SnackbarProvider({ children }: { children?: ReactNode }) {
  const [queue, setQueue] = useState<readonly QueuedSnackbar[]>([]);
  const [actions] = useState<SnackbarActions>(() => ({
    addSnackbar(spec) {
      const id = `snack-${added++}`;
      setQueue((before) => [...before, { ...spec, id }]);
      accessibility().announce(spec.message);
      return id;
    },
    removeSnackbar(id) {
      setQueue((before) =>
        before.some((entry) => entry.id === id) ? before.filter((entry) => entry.id !== id) : before,
      );
    },
  }));
  return (
    <SnackbarActionsContext value={actions}>
      <SnackbarQueueContext value={queue}>
        <SnackbarSurface>{children}</SnackbarSurface>
      </SnackbarQueueContext>
    </SnackbarActionsContext>
  );
}
