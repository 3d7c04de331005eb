import type { Subscription } from '#app/platform';
import { callHost, createModuleFinder, subscribeToHost } from './binding';
import { HOST_EVENTS } from './events';
import { type ChannelProfileHostState, parseChannelProfileState } from './payloads';

const MODULE = 'VexoraRNChannelProfileHost';

export type ProfileManagementSection = 'analytics' | 'schedule';

const findModule = createModuleFinder(MODULE);

const ask = (method: string, value: string): boolean =>
  callHost(MODULE, findModule(), method, value)?.result === true;

const subscribeToAll = (listener: (state: ChannelProfileHostState) => void): Subscription =>
  subscribeToHost(MODULE, HOST_EVENTS.channelProfileState, (payload) => {
    const state = parseChannelProfileState(payload);
    if (state) listener(state);
  });

/**
 * Bridge to hosts that present the channel profile themselves. Each request returns whether it was accepted.
 */
export const channelProfileHost = {
  get isAvailable(): boolean {
    return findModule() !== null;
  },
  openProfileCreatorManagement: (section: ProfileManagementSection) =>
    ask('openProfileCreatorManagement', section),
  requestChannelProfileState: (profileSurfaceID: string) =>
    ask('requestChannelProfileState', profileSurfaceID),
  subscribeToAll,
  subscribe: (profileSurfaceID: string, listener: (state: ChannelProfileHostState) => void): Subscription =>
    subscribeToAll((state) => {
      if (state.profileSurfaceID === profileSurfaceID) listener(state);
    }),
};
