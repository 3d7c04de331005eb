import { useMemo } from 'react';
import { isRecord, type ViewerId, withNewest } from '#app/platform';
import { changeForViewer, changeStorageValue, createViewerStorageKey, useViewerStorage } from '#app/storage';

/** A story is gone after a day or so, and its mark with the newer ones. */
const MAX_WATCHED = 200;

/** The app's own viewer doesn't tell the service, which would go on calling these stories new. */
const watchedStories = createViewerStorageKey<Record<string, true>>('watchedStories', {}, isRecord);

/** The ids of the stories that this viewer has watched to the end. */
export function useWatchedStories(): ReadonlySet<string> {
  const { value } = useViewerStorage(watchedStories);
  return useMemo(() => new Set(Object.keys(value)), [value]);
}

export const markStoryWatched = (viewerId: ViewerId, storyId: string): void =>
  changeForViewer(watchedStories, viewerId, (own) =>
    changeStorageValue(own, (before) => withNewest(before, storyId, true, MAX_WATCHED)),
  );
