import type { ApolloClient } from '@apollo/client';
import { useCallback, useEffect, useRef, useState } from 'react';
import { CURRENT_USER_QUERY } from '#app/graphql/viewer';
import { setViewerHasNimbo, setViewerIdentity, setViewerIsStaff } from '#app/platform';
import type { AppCoreIdentity } from '../identity';
import type { RunServices } from './run-services';

export interface Viewer {
  id: string;
  login: string;
}

/** Null when nobody is signed in, undefined while that isn't known, or not yet who it is. */
export type KnownViewer = Viewer | null | undefined;

/**
 * Everything that belongs to a viewer and lives outside React changes hands here, before the app is drawn for the
 * next one. The cache and the playback tokens follow in `useIdentityReset`.
 */
function handOver({ analytics, flagSubjects }: RunServices, before: KnownViewer, next: Viewer | null): void {
  if (before !== undefined && before?.id !== next?.id) analytics.changeViewer();
  flagSubjects.user = next?.id;
  setViewerIdentity({ userId: next?.id, login: next?.login });
  if (next) return;
  // For somebody else the answer that named them has set these.
  setViewerHasNimbo(false);
  setViewerIsStaff(false);
}

/** Who is signed in. `onResolved` takes the answers of the current-user query. */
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
      // While somebody is signed in, no user only means that the query has no answer.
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
      // What was answered to nobody would pass for the answer to who has just signed in.
      else client.cache.evict({ id: 'ROOT_QUERY', fieldName: 'currentUser' });
    });
  }, [authSession, client]);

  return { viewer, onResolved };
}
