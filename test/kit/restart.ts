import { cleanup } from '@testing-library/react';
import { createMemoryKeyValueStore, keyValueStore } from '#app/platform';
import { moduleState } from '../module-state';

/** A device whose app can end. Only what the app has stored is left of it then. Install other ports after a restart. */
export function createRestartingDevice() {
  const store = createMemoryKeyValueStore();
  keyValueStore.install(store);
  return {
    restart(): void {
      cleanup();
      moduleState.restart();
      keyValueStore.install(store);
    },
  };
}
