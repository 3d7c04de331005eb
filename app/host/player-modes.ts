import { createStore } from 'zustand/vanilla';
import { joinSubscriptions, noop, type Subscription } from '#app/platform';
import { bindHostModule } from './binding';
import { HOST_EVENTS } from './events';

interface PlayerModeModule {
  isEnabled(): boolean;
  setEnabled(isEnabled: boolean): void;
  subscribe(listener: (isEnabled: boolean) => void): Subscription;
}

const METHODS = { isEnabled: 'boolean', setEnabled: 'nothing' } as const;

const SUBSTITUTE: PlayerModeModule = {
  isEnabled: () => false,
  setEnabled: noop,
  subscribe: () => ({ remove: noop }),
};

/**
 * A mode as the theatre has last set it, or the host has last told it. React Native carries `setEnabled` out on another thread,
 * so right after it the host's own answer could still be the former one.
 */
function createMode(host: PlayerModeModule) {
  const known = createStore<boolean | null>(() => null);
  return {
    isEnabled: (): boolean => known.getState() ?? host.isEnabled(),
    setEnabled(isEnabled: boolean): void {
      host.setEnabled(isEnabled);
      known.setState(isEnabled);
    },
    subscribe: (listener: () => void): Subscription =>
      joinSubscriptions(
        { remove: known.subscribe(listener) },
        host.subscribe((isEnabled) => known.setState(isEnabled)),
      ),
  };
}

/** Whether the theatre shows chat without video. Only the theatre sets it. */
export const chatOnlyMode = createMode(
  bindHostModule<PlayerModeModule>({
    name: 'VexoraRNChatOnlyMode',
    methods: METHODS,
    subscription: { method: 'subscribe', event: HOST_EVENTS.chatOnlyMode, key: 'enabled' },
    substitute: SUBSTITUTE,
  }),
);

/** Whether the theatre plays audio without video. */
export const audioOnlyMode = createMode(
  bindHostModule<PlayerModeModule>({
    name: 'VexoraRNAudioOnlyMode',
    methods: METHODS,
    subscription: { method: 'subscribe', event: HOST_EVENTS.audioOnlyMode, key: 'enabled' },
    substitute: SUBSTITUTE,
  }),
);

export type PlayerModeController = Pick<typeof chatOnlyMode, 'isEnabled' | 'subscribe'>;
