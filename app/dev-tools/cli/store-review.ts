import { registerDevCliSurface } from '#app/platform';
import {
  ensureStoreReviewHydration,
  getStoreReviewState,
  recordQualifyingMinute,
  type StoreReviewState,
  storeReviewState,
} from '#app/settings';
import { isStorageHydrated, removeStorageValue, setStorageValue, whenStorageHydrated } from '#app/storage';

/** Applies a change and returns the new state; a promise of it while the stored state is still loading. */
function change(apply: () => void): StoreReviewState | Promise<StoreReviewState> {
  if (!isStorageHydrated(storeReviewState))
    return whenStorageHydrated(storeReviewState).then(() => change(apply));
  apply();
  return getStoreReviewState();
}

function setMinutes(minutesWatched: number): void {
  if (Number.isFinite(minutesWatched))
    setStorageValue(storeReviewState, { ...getStoreReviewState(), minutesWatched });
}

export function registerStoreReviewDevCli(): () => void {
  ensureStoreReviewHydration();
  return registerDevCliSurface('store-review', {
    meta: {
      doc: 'Inspect and drive the rate-the-app prompt state (watch-minute counter + eligibility gating), so the 15–40 minute gate is reachable without real playback.',
      actions: {
        setMinutes: '(minutes: number) — set the accrued minutes-watched counter',
        recordMinute: '() — accrue one qualifying minute via the real meter path',
        reset: '() — clear all persisted store-review state to defaults',
      },
    },
    inspect: getStoreReviewState,
    actions: {
      setMinutes: (minutes: unknown) => change(() => setMinutes(Number(minutes))),
      recordMinute: () => change(recordQualifyingMinute),
      reset: () => change(() => removeStorageValue(storeReviewState)),
    },
  });
}
