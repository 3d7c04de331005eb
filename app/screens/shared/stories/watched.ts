import { createViewerStore } from '#app/platform';

const useStore = createViewerStore<{ ids: ReadonlySet<string> }>(() => ({ ids: new Set() }));

/** The ids of the stories that this viewer has watched to the end. The app's own viewer doesn't tell the service. */
export const useWatchedStories = (): ReadonlySet<string> => useStore(({ ids }) => ids);

export const markStoryWatched = (id: string): void =>
  useStore.setState(({ ids }) => (ids.has(id) ? {} : { ids: new Set([...ids, id]) }));
