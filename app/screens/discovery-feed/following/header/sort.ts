/*
 * Resolves the sort order for live channels and reports use of the sort menu. While the flag reads
 * false, the stored choice is ignored and 'viewerCount' applies; once it reads true, the stored
 * value is normalised and used. That single method is then translated twice, into one value for
 * the stream sort and another for analytics, so the two can't disagree.
 */
import { useCallback, useEffect, useState } from 'react';
import { type AnalyticsClient, clock, useFlags, useTrack } from '#app/platform';
import { createStorageKey, useStorage } from '#app/storage';
import { FOLLOWING_PAGE } from '../../navigation';

export type FollowingSortMethod = 'recommended' | 'viewerCount';

const DEFAULT_FOLLOWING_SORT_METHOD: FollowingSortMethod = 'recommended';
const FLAG_OFF_SORT_METHOD: FollowingSortMethod = 'viewerCount';
export const FOLLOWING_LIVE_SORT_FLAG = 'pemmaro-following-live-now-sort';
const SORTING_INTERACTION_EVENT = 'sorting_client_interaction';
/** When to read the flags again, since they may arrive after the tab has mounted. */
const FLAG_REREAD_DELAYS_MS = [150, 500, 1200, 2500];

const SORT_METHOD_KEY = createStorageKey<string>('followingLiveSortMethod', DEFAULT_FOLLOWING_SORT_METHOD);

const followingSortToStreamSort = (method: FollowingSortMethod) =>
  method === 'viewerCount' ? 'VIEWER_COUNT' : 'RELEVANCE';

const followingSortToAnalyticsValue = (method: FollowingSortMethod) =>
  method === 'viewerCount' ? 'viewers_desc' : 'recommended';

/**
 * Storage is typed as plain string, so an unknown or outdated value falls back to 'recommended'
 * here.
 */
const normalizeFollowingSortMethod = (value: unknown): FollowingSortMethod =>
  value === 'viewerCount' || value === 'recommended' ? value : DEFAULT_FOLLOWING_SORT_METHOD;

function trackFollowingSortInteraction(
  track: AnalyticsClient['track'],
  action: 'expand' | 'select',
  method: FollowingSortMethod,
): void {
  track(SORTING_INTERACTION_EVENT, {
    action,
    location: FOLLOWING_PAGE,
    sort_method: followingSortToAnalyticsValue(method),
  });
}

/** Whether the viewer may choose the live sort. Once true, it stays true. */
export function useFollowingLiveSortEnabled(): boolean {
  const flags = useFlags();
  const read = useCallback(() => flags?.getBoolean(FOLLOWING_LIVE_SORT_FLAG, false) ?? false, [flags]);
  const [isEnabled, setEnabled] = useState(read);
  useEffect(() => {
    // This early return makes the flag latch. If the reread at 500 ms finds it on, the cleanup
    // cancels those at 1200 and 2500 ms, so a later false can't undo it. A new `flags` object
    // before then restarts all the delays.
    if (isEnabled) return;
    const timers = FLAG_REREAD_DELAYS_MS.map((delay) => clock().setTimeout(() => setEnabled(read()), delay));
    return () => {
      for (const timer of timers) clock().clearTimeout(timer);
    };
  }, [isEnabled, read]);
  return isEnabled;
}

export type FollowingSort = ReturnType<typeof useFollowingSort>;

/** The live sort in force, with the sort menu's callbacks. The viewer's choice is stored. */
export function useFollowingSort() {
  const track = useTrack();
  const sortEnabled = useFollowingLiveSortEnabled();
  const { value, setValue } = useStorage(SORT_METHOD_KEY);
  const sortMethod = sortEnabled ? normalizeFollowingSortMethod(value) : FLAG_OFF_SORT_METHOD;
  return {
    sortEnabled,
    sortMethod,
    analyticsSort: followingSortToAnalyticsValue(sortMethod),
    streamSort: followingSortToStreamSort(sortMethod),
    onExpandSort: () => trackFollowingSortInteraction(track, 'expand', sortMethod),
    onSelectSort(method: FollowingSortMethod) {
      setValue(method);
      // Tracks the argument, because `sortMethod` in this closure is still the previous choice.
      trackFollowingSortInteraction(track, 'select', method);
    },
  } as const;
}
