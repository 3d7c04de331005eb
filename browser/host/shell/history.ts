import type { Screen } from './screens';

/** The stack that the current history entry holds. None on a first visit. */
export const savedScreens = (): Screen[] | undefined => history.state?.screens;

/**
 * Keeps one history entry for each screen of the stack, so that the browser's back button pops it. Returns the
 * function to call with the stack after every change.
 */
export function linkHistory(onBack: (depth: number) => void): (screens: readonly Screen[]) => void {
  let wanted: readonly Screen[] = [];
  // `history.go` is asynchronous. The stack may change again before it ends.
  let isTraversing = false;
  const depth = () => savedScreens()?.length ?? 0;

  function sync(): void {
    if (isTraversing) return;
    if (depth() > wanted.length) {
      isTraversing = true;
      history.go(wanted.length - depth());
      return;
    }
    history.replaceState({ screens: wanted.slice(0, depth()) }, '');
    for (let next = depth() + 1; next <= wanted.length; next++) {
      history.pushState({ screens: wanted.slice(0, next) }, '');
    }
  }

  addEventListener('popstate', () => {
    if (!isTraversing && depth() < wanted.length) onBack(depth());
    isTraversing = false;
    sync();
  });

  return (screens) => {
    wanted = screens;
    sync();
  };
}
