export type FirstViewportRelease = 'below-fold' | 'scrolled-away';

interface Watcher {
  inset: number;
  onRelease(reason: FirstViewportRelease): void;
}

/** Tells the rows that hold up the page's load time when they are no longer on the first screen. */
export interface FirstViewportTracker {
  /** Sets where a row is, in content coordinates. */
  setRect(id: string, y: number, height: number): void;
  forget(id: string): void;
  setViewportHeight(height: number): void;
  setScrollOffset(y: number): void;
  /** How much of the viewport is covered at its top and bottom. */
  setInsets(top: number, bottom: number): void;
  /** `onRelease` runs at most once. `inset` is the row's empty padding. Returns a function that stops watching. */
  watch(id: string, inset: number, onRelease: Watcher['onRelease']): () => void;
}

export function createFirstViewportTracker(): FirstViewportTracker {
  const rects = new Map<string, { y: number; height: number }>();
  const watchers = new Map<string, Set<Watcher>>();
  const viewport = { height: 0, offset: 0, top: 0, bottom: 0 };

  function decide(id: string, { inset }: Watcher): FirstViewportRelease | null {
    const rect = rects.get(id);
    if (!rect || rect.height <= 0 || viewport.height <= 0) return null;
    if (rect.y + inset >= viewport.height - viewport.bottom) return 'below-fold';
    return rect.y + rect.height - inset <= viewport.offset + viewport.top ? 'scrolled-away' : null;
  }

  function remove(id: string, watcher: Watcher): boolean {
    const ofRow = watchers.get(id);
    const wasWatching = ofRow?.delete(watcher) ?? false;
    if (ofRow?.size === 0) watchers.delete(id);
    return wasWatching;
  }

  function release(ids: Iterable<string>): void {
    // Collected first, since a callback may change the watchers.
    const decided = [...ids].flatMap((id) =>
      [...(watchers.get(id) ?? [])].map((watcher) => ({ id, watcher, reason: decide(id, watcher) })),
    );
    for (const { id, watcher, reason } of decided) {
      if (reason && remove(id, watcher)) watcher.onRelease(reason);
    }
  }

  function update(change: Partial<typeof viewport>): void {
    Object.assign(viewport, change);
    if (watchers.size > 0) release(watchers.keys());
  }

  return {
    setRect(id, y, height) {
      rects.set(id, { y, height });
      release([id]);
    },
    forget: (id) => void rects.delete(id),
    setViewportHeight: (height) => update({ height }),
    setScrollOffset: (offset) => update({ offset }),
    setInsets: (top, bottom) => update({ top, bottom }),
    watch(id, inset, onRelease) {
      const watcher = { inset, onRelease };
      watchers.set(id, (watchers.get(id) ?? new Set()).add(watcher));
      release([id]);
      return () => void remove(id, watcher);
    },
  };
}
