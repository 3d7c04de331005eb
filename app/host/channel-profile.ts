import type { Subscription } from '#app/platform';
import { bindHostModule, findHostEvents, subscribeToHost } from './binding';
import { HOST_EVENTS } from './events';
import { type ChannelProfileHostState, parseChannelProfileState } from './payloads';

const MODULE = 'VexoraRNChannelProfileHost';

export type ProfileManagementSection = 'analytics' | 'schedule';

interface ChannelProfileHostModule {
  openProfileCreatorManagement(section: ProfileManagementSection): boolean;
  requestChannelProfileState(profileSurfaceID: string): boolean;
}

/**
 * For a host that presents profiles in a module of their own. Each method returns whether the host accepts the request;
 * if not, the navigation module is asked. This module then sends `VexoraRNChannelProfile:state`.
 */
const host = bindHostModule<ChannelProfileHostModule>({
  name: MODULE,
  methods: { openProfileCreatorManagement: 'boolean', requestChannelProfileState: 'boolean' },
  substitute: { openProfileCreatorManagement: () => false, requestChannelProfileState: () => false },
});

const subscribeToAll = (listener: (state: ChannelProfileHostState) => void): Subscription =>
  subscribeToHost(
    HOST_EVENTS.channelProfileState,
    (payload) => {
      const state = parseChannelProfileState(payload);
      if (state) listener(state);
    },
    findHostEvents(MODULE),
  );

export const channelProfileHost = {
  get isAvailable(): boolean {
    return !host.isStub;
  },
  openProfileCreatorManagement: host.openProfileCreatorManagement,
  requestChannelProfileState: host.requestChannelProfileState,
  subscribeToAll,
  subscribe: (profileSurfaceID: string, listener: (state: ChannelProfileHostState) => void): Subscription =>
    subscribeToAll((state) => {
      if (state.profileSurfaceID === profileSurfaceID) listener(state);
    }),
};
