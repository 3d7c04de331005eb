import { createStore } from 'zustand/vanilla';
import type { Subscription } from '#app/platform';
import { bindHostModule } from './binding';
import { HOST_EVENTS } from './events';

interface PlayerModeModule {
  isEnabled(): boolean;
  setEnabled(isEnabled: boolean): void;
  subscribe(listener: (isEnabled: boolean) => void): Subscription;
}

function createModeInMemory(): PlayerModeModule {
  const mode = createStore(() => false);
  return {
    isEnabled: mode.getState,
    setEnabled: (isEnabled) => mode.setState(isEnabled),
    subscribe: (listener) => ({ remove: mode.subscribe((isEnabled) => listener(isEnabled)) }),
  };
}

const bind = (name: string, event: string) =>
  bindHostModule<PlayerModeModule>({
    name,
    methods: { isEnabled: 'boolean', setEnabled: 'nothing' },
    subscription: { method: 'subscribe', event, key: 'enabled' },
    substitute: createModeInMemory(),
  });

/** Whether the theatre shows chat without video. Only the theatre sets it. */
export const chatOnlyMode = bind('VexoraRNChatOnlyMode', HOST_EVENTS.chatOnlyMode);
/** Whether the theatre plays audio without video. */
export const audioOnlyMode = bind('VexoraRNAudioOnlyMode', HOST_EVENTS.audioOnlyMode);
export type PlayerModeController = Pick<PlayerModeModule, 'isEnabled' | 'subscribe'>;
