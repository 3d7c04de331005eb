import { bindHostModule, HOST_EVENTS } from '#app/host';
import type { Subscription } from '#app/platform';
import type { FollowChange } from './reconciler';

interface HostFollowChanges {
  subscribe(listener: (changes: readonly FollowChange[]) => void): Subscription;
  /** Tells the other surfaces of a change that this one has made. */
  reportCommitted(viewerId: string, channelId: string): void;
}

export const hostFollowChanges = bindHostModule<HostFollowChanges>({
  name: 'VexoraFollowChanges',
  methods: { reportCommitted: 'nothing' },
  subscription: { method: 'subscribe', event: HOST_EVENTS.followsChanged, key: 'changes' },
  substitute: { subscribe: () => ({ remove() {} }), reportCommitted() {} },
});
