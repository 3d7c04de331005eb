/** A list or a plain scroll view. */
export interface PanelScrollView {
  scrollToOffset?(options: { offset: number; animated: boolean }): void;
  scrollTo?(options: { y: number; animated: boolean }): void;
}

/** The scroll views of a frame's panels, by panel index. */
export function createPanelScrollers() {
  const views = new Map<number, PanelScrollView>();
  const leaving = new Set<number>();
  const frames = new Map<number, number>();

  function scrollNow(index: number, y: number, animated = false): void {
    const view = views.get(index);
    if (view?.scrollToOffset) view.scrollToOffset({ offset: y, animated });
    else view?.scrollTo?.({ y, animated });
  }

  return {
    scrollNow,

    /** Returns whether the view is new to the panel. React also detaches and reattaches an unchanged ref. */
    register(index: number, view: PanelScrollView): boolean {
      leaving.delete(index);
      if (views.get(index) === view || !(view.scrollToOffset || view.scrollTo)) return false;
      views.set(index, view);
      return true;
    },

    /** Waits a microtask, so that a panel that swaps its scroll view stays registered. */
    unregister(index: number): void {
      leaving.add(index);
      queueMicrotask(() => {
        if (leaving.delete(index)) views.delete(index);
      });
    },

    /** Scrolls on the next frame, after layout. A panel's latest request wins. */
    requestScroll(index: number, y: number): void {
      const pending = frames.get(index);
      if (pending !== undefined) cancelAnimationFrame(pending);
      const expected = views.get(index);
      const frame = requestAnimationFrame(() => {
        frames.delete(index);
        if (!expected || views.get(index) === expected) scrollNow(index, y);
      });
      frames.set(index, frame);
    },

    cancelRequests(): void {
      for (const frame of frames.values()) cancelAnimationFrame(frame);
      frames.clear();
    },
  };
}
