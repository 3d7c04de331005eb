import { useStore } from 'zustand';
import { createStore, type StoreApi } from 'zustand/vanilla';
import type { PreviewFailure } from './errors';

export type InstallStage =
  'idle' | 'fetching' | 'confirming' | 'installing' | 'installed' | 'failed' | 'cancelled';

interface InstallState {
  stage: InstallStage;
  progress: number;
  failure: PreviewFailure | null;
  installInProgress: boolean;
  attemptedReleaseId: string | null;
  stagedReleaseId: string | null;
}

type InstallAction =
  | { type: 'stage'; stage: InstallStage }
  | { type: 'progress'; progress: number }
  | { type: 'attempted' | 'staged'; releaseId: string }
  | { type: 'failed'; failure: PreviewFailure };

export interface PreviewOtaSession extends InstallState {
  /** Returns false while another install runs. */
  claimInstall(): boolean;
  releaseInstall(): void;
  dispatch(action: InstallAction): void;
  resetForTest(): void;
}

export type PreviewOtaSessionStore = StoreApi<PreviewOtaSession>;

const INITIAL: InstallState = {
  stage: 'idle',
  progress: 0,
  failure: null,
  installInProgress: false,
  attemptedReleaseId: null,
  stagedReleaseId: null,
};

const PROGRESS_AT: Partial<Record<InstallStage, number>> = { installing: 0, installed: 1 };

export const clampProgress = (progress: number): number => Math.min(1, Math.max(0, progress || 0));

function changeFor(action: InstallAction, state: InstallState): Partial<InstallState> {
  switch (action.type) {
    case 'stage':
      return { stage: action.stage, failure: null, progress: PROGRESS_AT[action.stage] ?? state.progress };
    case 'progress':
      return { progress: clampProgress(action.progress) };
    case 'attempted':
      return { attemptedReleaseId: action.releaseId };
    case 'staged':
      return { stage: 'installed', progress: 1, failure: null, stagedReleaseId: action.releaseId };
    case 'failed':
      return { stage: 'failed', failure: action.failure };
  }
}

export const createPreviewOtaSessionStore = (): PreviewOtaSessionStore =>
  createStore<PreviewOtaSession>((set, get) => ({
    ...INITIAL,
    claimInstall() {
      if (get().installInProgress) return false;
      set({ stage: 'fetching', progress: 0, failure: null, installInProgress: true });
      return true;
    },
    releaseInstall: () => set({ installInProgress: false }),
    dispatch: (action) => set((state) => changeFor(action, state)),
    resetForTest: () => set(INITIAL),
  }));

/** The last install of this run. Closing the tools neither cancels nor forgets it. */
export const previewOtaSessionStore = createPreviewOtaSessionStore();

export const usePreviewOtaSessionSelector = <T>(
  selector: (session: PreviewOtaSession) => T,
  store = previewOtaSessionStore,
): T => useStore(store, selector);
