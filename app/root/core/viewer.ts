import type { ApolloClient } from '@apollo/client';
import { useCallback, useEffect, useRef, useState } from 'react';
import { CURRENT_USER_QUERY } from '#app/graphql/viewer';
import { setViewerHasNimbo, setViewerIdentity, setViewerIsStaff } from '#app/platform';
import { clearIdentityCookies } from '#app/portal/identity';
import type { AppCoreIdentity } from '../identity';
import type { RunServices } from './run-services';

export interface Viewer {
  id: string;
  login: string;
}

/** The viewer as far as known: null when nobody is signed in, undefined while that or the viewer's id isn't known. */
export type KnownViewer = Viewer | null | undefined;

/**
 * Switches all per-viewer state outside React, before the app renders for the next viewer. The cache and the
 * playback tokens follow in `useIdentityReset`.
 */
function handOver({ analytics, flagSubjects }: RunServices, before: KnownViewer, next: Viewer | null): void {
  const hasChanged = before !== undefined && before?.id !== next?.id;
  if (hasChanged) analytics.changeViewer();
  // Also at a signed-out start: the web views keep their cookies when the viewer logs out in the host.
  if (hasChanged || !next) clearIdentityCookies();
  flagSubjects.user = next?.id;
  setViewerIdentity({ userId: next?.id, login: next?.login });
  if (next) return;
  // For a signed-in viewer, the current-user response has already set these.
  setViewerHasNimbo(false);
  setViewerIsStaff(false);
}

/** The signed-in viewer. `onResolved` takes the results of the current-user query. */
export function useViewer(run: RunServices, client: ApolloClient, identity: AppCoreIdentity) {
  const { authSession, isLoggedIn } = identity;
  const [viewer, setViewer] = useState<KnownViewer>(undefined);
  const latest = useRef(viewer);

  const change = useCallback(
    (next: Viewer | null) => {
      handOver(run, latest.current, next);
      latest.current = next;
      setViewer(next);
    },
    [run],
  );

  const onResolved = useCallback(
    (user: Viewer | null) => {
      // While signed in, a missing user only means that the query hasn't loaded.
      if (user && authSession.isLoggedIn()) change(user);
    },
    [authSession, change],
  );

  useEffect(() => {
    if (isLoggedIn) return;
    const settle = () => {
      if (!authSession.isLoggedIn()) change(null);
    };
    const settled = authSession.whenSettled();
    if (!settled) return settle();
    let isCurrent = true;
    void settled.then(() => {
      if (isCurrent) settle();
    });
    return () => {
      isCurrent = false;
    };
  }, [authSession, isLoggedIn, change]);

  useEffect(() => {
    let token = authSession.getToken();
    return authSession.subscribe(() => {
      const [before, next] = [token, authSession.getToken()];
      token = next;
      if (!next || next === before) return;
      // Another token may be another viewer's.
      if (before) void client.refetchQueries({ include: [CURRENT_USER_QUERY] });
      // Otherwise the cached anonymous result would be served to the viewer who just signed in.
      else client.cache.evict({ id: 'ROOT_QUERY', fieldName: 'currentUser' });
    });
  }, [authSession, client]);

  return { viewer, onResolved };
}
