import { isAppStateForeground } from '#app/host';
import { lifecycle } from '#app/platform';

/**
 * Starts a loop, stops it in the background and starts it again once the app is active.
 * `stop` may be called while nothing runs. Returns the function that ends the loop for good.
 */
export function runLoopWhileForegrounded(start: () => void, stop: () => void): () => void {
  let isAway = !isAppStateForeground(lifecycle().getState());
  if (!isAway) start();
  const subscription = lifecycle().subscribe((state) => {
    if (state === 'background') {
      isAway = true;
      stop();
    } else if (state === 'active' && isAway) {
      isAway = false;
      start();
    }
  });
  return () => {
    subscription.remove();
    stop();
  };
}
