import { bindHostModule, type FollowChange, HOST_EVENTS } from '#app/host';
import { createListeners, isRecord, type Subscription } from '#app/platform';

interface HostFollowChanges {
  subscribe(listener: (changes: readonly FollowChange[]) => void): Subscription;
  /** Tells the other surfaces of a change that this one has made. */
  reportCommitted(viewerId: string, channelId: string): void;
}

// All surfaces run in this script, so they can do without the host.
const surfaces = createListeners<[readonly FollowChange[]]>();

/** Keeps the surfaces and the host's screens to the same follows. */
const host = bindHostModule<HostFollowChanges>({
  name: 'VexoraFollowChanges',
  methods: { reportCommitted: 'nothing' },
  subscription: { method: 'subscribe', event: HOST_EVENTS.followsChanged, key: 'changes' },
  substitute: {
    subscribe: surfaces.add,
    reportCommitted: (viewerId, channelId) => surfaces.notify([{ viewerId, channelId, revision: {} }]),
  },
});

const isChange = (change: unknown): change is FollowChange =>
  isRecord(change) && Boolean(change.viewerId && change.channelId);

export const hostFollowChanges: HostFollowChanges = {
  reportCommitted: host.reportCommitted,
  subscribe: (listener) =>
    host.subscribe((told) => {
      const changes = Array.isArray(told) ? told.filter(isChange) : [];
      if (changes.length > 0) listener(changes);
    }),
};
