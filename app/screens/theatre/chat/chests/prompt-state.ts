import { createStore, type StoreApi } from 'zustand/vanilla';
import type { CalloutRuntime } from '#app/callouts';
import type { ChestOpenEvent } from '#app/pubsub';

interface ChestPromptState {
  /** True from the tap on "Open", unless the opening fails. */
  isOpened: boolean;
  /** Whether the open animation has ended. */
  hasAnimated: boolean;
  contents: ChestOpenEvent | null;
  /** The tokens that the viewer owned before the opening. */
  ownedBefore: ReadonlySet<string>;
}

/** The state of one queued chest prompt. Its runtime keeps it, so that an opening survives a rotation. */
export function chestPromptStoreOf(runtime: CalloutRuntime): StoreApi<ChestPromptState> {
  if (!runtime.featureState()) {
    runtime.setFeatureState(
      createStore<ChestPromptState>(() => ({
        isOpened: false,
        hasAnimated: false,
        contents: null,
        ownedBefore: new Set(),
      })),
    );
  }
  return runtime.featureState() as StoreApi<ChestPromptState>;
}
