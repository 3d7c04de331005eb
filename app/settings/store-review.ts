import {
  createStorageKey,
  getStorageValue,
  isStorageHydrated,
  setStorageValue,
  subscribeStorage,
} from '#app/storage';

/** What decides when to ask the viewer to rate the app. */
export interface StoreReviewState {
  minutesWatched: number;
  /** The build for which a review was last asked. */
  lastRequestedBuild: string | null;
  /** When the viewer last dismissed the request, in epoch milliseconds. */
  lastDismissedAtMs: number | null;
}

export const storeReviewState = createStorageKey<StoreReviewState>(
  'storeReviewState',
  { minutesWatched: 0, lastRequestedBuild: null, lastDismissedAtMs: null },
  (value) => Number.isFinite((value as StoreReviewState | null)?.minutesWatched),
);

let pendingMinutes = 0;
let isListening = false;

export const getStoreReviewState = (): StoreReviewState => getStorageValue(storeReviewState);

function addMinutes(count: number): void {
  const state = getStoreReviewState();
  setStorageValue(storeReviewState, { ...state, minutesWatched: state.minutesWatched + count });
}

export function ensureStoreReviewHydration(): void {
  if (isListening) return;
  isListening = true;
  subscribeStorage(storeReviewState, () => {
    if (pendingMinutes === 0 || !isStorageHydrated(storeReviewState)) return;
    const minutes = pendingMinutes;
    pendingMinutes = 0;
    addMinutes(minutes);
  });
}

/** Counts a minute of watching. Before the stored count is known, minutes wait to be added to it. */
export function recordQualifyingMinute(): void {
  if (isStorageHydrated(storeReviewState)) {
    addMinutes(1);
    return;
  }
  pendingMinutes++;
  ensureStoreReviewHydration();
}

/** Records that a review was asked for. Does nothing before the stored state is known. */
export function markReviewRequested({ appBuild, nowMs }: { appBuild?: string | null; nowMs: number }): void {
  if (!isStorageHydrated(storeReviewState)) return;
  setStorageValue(storeReviewState, {
    ...getStoreReviewState(),
    lastRequestedBuild: appBuild ?? null,
    lastDismissedAtMs: nowMs,
  });
}

export function resetStoreReviewHydrationForTest(): void {
  pendingMinutes = 0;
  isListening = false;
}
