import type { ViewProps } from 'react-native';

/** Reports touches as drags. A browser's list reports none, and would snap back under a finger that rests. */
export const touchMoveProps = (onMoveBegin: () => void, onMoveEnd: () => void): ViewProps => ({
  onTouchStart(event) {
    onMoveBegin();
    // The touched element may unmount during the swipe, and then its events no longer bubble.
    const target = event.target as unknown as EventTarget;
    const touch = new AbortController();
    function end(): void {
      touch.abort();
      onMoveEnd();
    }
    for (const type of ['touchend', 'touchcancel'])
      target.addEventListener(type, end, { signal: touch.signal });
  },
});
