import { createStore } from 'zustand/vanilla';
import type { Subscription } from '#app/platform';
import { bindHostModule } from './binding';
import { HOST_EVENTS } from './events';

interface PlayerModeModule {
  isEnabled(): boolean;
  setEnabled(isEnabled: boolean): void;
  subscribe(listener: (isEnabled: boolean) => void): Subscription;
}

const METHODS = { isEnabled: 'boolean', setEnabled: 'nothing' } as const;

function createModeInMemory(): PlayerModeModule {
  const mode = createStore(() => false);
  return {
    isEnabled: mode.getState,
    setEnabled: (isEnabled) => mode.setState(isEnabled),
    subscribe: (listener) => ({ remove: mode.subscribe((isEnabled) => listener(isEnabled)) }),
  };
}

/** Whether the theatre shows chat without video. Only the theatre sets it. */
export const chatOnlyMode = bindHostModule<PlayerModeModule>({
  name: 'VexoraRNChatOnlyMode',
  methods: METHODS,
  subscription: { method: 'subscribe', event: HOST_EVENTS.chatOnlyMode, key: 'enabled' },
  substitute: createModeInMemory(),
});

/** Whether the theatre plays audio without video. */
export const audioOnlyMode = bindHostModule<PlayerModeModule>({
  name: 'VexoraRNAudioOnlyMode',
  methods: METHODS,
  subscription: { method: 'subscribe', event: HOST_EVENTS.audioOnlyMode, key: 'enabled' },
  substitute: createModeInMemory(),
});

export type PlayerModeController = Pick<PlayerModeModule, 'isEnabled' | 'subscribe'>;
