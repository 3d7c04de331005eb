/** Listeners by key, so that a change wakes only the rows of that key. */
export function createKeyedListeners() {
  const sets = new Map<string, Set<() => void>>();
  return {
    subscribe(key: string, listener: () => void): () => void {
      const set = sets.get(key) ?? new Set();
      sets.set(key, set.add(listener));
      return () => {
        set.delete(listener);
        if (set.size === 0 && sets.get(key) === set) sets.delete(key);
      };
    },
    notify(key: string): void {
      for (const listener of [...(sets.get(key) ?? [])]) listener();
    },
  };
}
