import type { ApolloClient } from '@apollo/client';
import { useEffect } from 'react';
import { createFollowReconciler, type FollowChange } from '../../follow';
import { bindHostModule, HOST_EVENTS } from '../../host';
import { type Subscription, useLatestRef } from '../../platform';

interface HostFollowChanges {
  subscribe(listener: (changes: readonly FollowChange[]) => void): Subscription;
  /** Tells the other surfaces of a change that this one has made. */
  reportCommitted(viewerId: string, channelId: string): void;
}

export const hostFollowChanges = bindHostModule<HostFollowChanges>({
  name: 'VexoraFollowChanges',
  methods: ['reportCommitted'],
  subscription: { method: 'subscribe', event: HOST_EVENTS.followsChanged, key: 'changes' },
  substitute: { subscribe: () => ({ remove() {} }), reportCommitted() {} },
});

interface FollowSync {
  client: ApolloClient;
  viewerId: string | null | undefined;
  onError(error: unknown): void;
  createReconciler?: typeof createFollowReconciler;
}

/** Brings the cache in step with the host's changes for the viewer of the moment. */
export function useFollowSync({
  client,
  viewerId,
  onError,
  createReconciler = createFollowReconciler,
}: FollowSync): void {
  const latestViewerId = useLatestRef(viewerId);
  const report = useLatestRef(onError);
  useEffect(() => {
    if (!viewerId) return;
    const reconcile = createReconciler(client, viewerId, (error) => report.current(error));
    const subscription = hostFollowChanges.subscribe((changes) => {
      // The viewer may have changed since this was set up.
      if (latestViewerId.current === viewerId) reconcile(changes);
    });
    return () => subscription.remove();
  }, [client, viewerId, createReconciler, latestViewerId, report]);
}
