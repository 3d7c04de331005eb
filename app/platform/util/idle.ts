/**
 * Runs the callback when the JavaScript thread has nothing else to do. Long work goes on while `timeRemaining()` is above
 * zero. Returns a function that cancels it.
 */
export function whenIdle(callback: (timeRemaining: () => number) => void): () => void {
  // Some browsers have no idle callbacks.
  if (typeof requestIdleCallback !== 'function') {
    const timer = setTimeout(callback, 0, () => 0);
    return () => clearTimeout(timer);
  }
  const request = requestIdleCallback((deadline) => callback(() => deadline.timeRemaining()));
  return () => cancelIdleCallback(request);
}
