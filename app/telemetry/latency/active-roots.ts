import { createFact, useFact } from '#app/platform';
import type { RootLatencyTracker } from './root-tracker';

const roots = createFact<readonly RootLatencyTracker[]>([]);

/** Lists the page for the developer tools. Gives the function that takes it off the list. */
export function registerActiveLatencyRoot(root: RootLatencyTracker): () => void {
  if (!roots.get().includes(root)) roots.set([...roots.get(), root]);
  return () => {
    if (roots.get().includes(root)) roots.set(roots.get().filter((other) => other !== root));
  };
}

/** The same list until a page comes or goes. */
export const getActiveLatencyRoots = roots.get;
export const subscribeActiveLatencyRoots = roots.subscribe;
export const useActiveLatencyRoots = (): readonly RootLatencyTracker[] => useFact(roots);
export const __resetActiveLatencyRootsForTest = roots.__reset;
