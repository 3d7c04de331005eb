import type { Subscription } from '#app/platform';
import { createModuleFinder, subscribeToHost } from './binding';
import { HOST_EVENTS } from './events';
import { type ChannelProfileHostState, parseChannelProfileState } from './payloads';

const MODULE = 'VexoraRNChannelProfileHost';

export type ProfileManagementSection = 'analytics' | 'schedule';

const findModule = createModuleFinder(MODULE);

function ask(method: string, value: string): boolean {
  const module = findModule();
  const own = module?.[method];
  return typeof own === 'function' && own.call(module, value) === true;
}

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
