import { watchVerticalDrag } from './vertical-drag.web';

interface PullHandlers {
  onPull(distance: number): void;
  /** A cancelled pull ends with a distance of 0. */
  onRelease(distance: number): void;
}

/** Whether the scroller, and every scroller between it and the touched element, is at its top. */
function isAtTop(scroller: HTMLElement, target: EventTarget | null): boolean {
  for (let node = target as Element | null; node; node = node.parentElement) {
    if (node.scrollTop > 0) return false;
    if (node === scroller) break;
  }
  return true;
}

/** Reports downward drags, by finger or mouse, that start at a scroller's top. Returns a function that stops it. */
export function watchPull(scroller: HTMLElement, { onPull, onRelease }: PullHandlers): () => void {
  let state: 'ready' | 'pulling' | 'ignored' = 'ignored';
  let released = 0;
  return watchVerticalDrag(scroller, {
    onBegin(target) {
      state = isAtTop(scroller, target) ? 'ready' : 'ignored';
      released = 0;
    },
    onUpdate(translation) {
      if (state === 'ready') state = translation > 0 ? 'pulling' : 'ignored';
      if (state === 'pulling') onPull(Math.max(0, translation));
      return state === 'pulling';
    },
    onEnd(translation) {
      released = Math.max(0, translation);
    },
    onFinalize() {
      if (state === 'pulling') onRelease(released);
    },
  });
}
