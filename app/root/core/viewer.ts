import type { ApolloClient } from '@apollo/client';
import { useCallback, useEffect } from 'react';
import { useStore } from 'zustand';
import { CURRENT_USER_QUERY } from '#app/graphql/viewer';
import { clearIdentityCookies, clearUnusedIdentityCookies } from '#app/host/web-view';
import {
  endUnnamedViewer,
  setViewerHasNimbo,
  setViewerIdentity,
  setViewerIsStaff,
  whenIdle,
} from '#app/platform';
import type { AppCoreIdentity } from '../identity';
import type { KnownViewer, RunServices, Viewer } from './run-services';

/**
 * Switches all per-viewer state outside React when the run's viewer logs in, is named, or leaves. Every surface says so; only
 * the first has an effect. The cache and the playback tokens follow in `useIdentityReset`.
 */
function handOver(run: RunServices, next: KnownViewer): void {
  const { analytics, flagSubjects } = run;
  const before = run.viewer.getState();
  if (before === next || (before && before.id === next?.id && before.login === next.login)) return;
  const hasLeft = before ? before.id !== next?.id : before === undefined && next === null;
  if (hasLeft) {
    // The next viewer's name must not get onto their events.
    analytics.changeViewer(before ? { userId: before.id, login: before.login } : undefined);
    clearIdentityCookies();
    if (!before) endUnnamedViewer();
  }
  flagSubjects.user = next?.id;
  setViewerIdentity({ userId: next?.id, login: next?.login });
  if (!next) {
    // For a named viewer, the current-user response has already set these.
    setViewerHasNimbo(false);
    setViewerIsStaff(false);
  }
  run.viewer.setState(next, true);
}

/** The run's viewer. `onResolved` takes the results of this surface's current-user query. */
export function useViewer(run: RunServices, client: ApolloClient, identity: AppCoreIdentity) {
  const { authSession, isLoggedIn } = identity;
  const named = useStore(run.viewer);
  // The run's store follows a login or a logout only in an effect.
  const viewer = isLoggedIn ? (named ?? undefined) : null;

  // A page that was open when the last run ended has left its cookies.
  useEffect(() => whenIdle(clearUnusedIdentityCookies), []);

  const onResolved = useCallback(
    (user: Viewer | null) => {
      // While signed in, a missing user only means that the query hasn't loaded.
      if (user && authSession.isLoggedIn()) handOver(run, user);
    },
    [run, authSession],
  );

  useEffect(() => {
    if (!isLoggedIn) handOver(run, null);
    else if (run.viewer.getState() === null) handOver(run, undefined);
  }, [run, isLoggedIn]);

  useEffect(() => {
    let token = authSession.getToken();
    return authSession.subscribe(() => {
      const [before, next] = [token, authSession.getToken()];
      token = next;
      // Another token may be another viewer's.
      if (before && next && next !== before) void client.refetchQueries({ include: [CURRENT_USER_QUERY] });
    });
  }, [authSession, client]);

  return { viewer, onResolved };
}
