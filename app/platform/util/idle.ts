/** Runs the callback when the JavaScript thread has nothing else to do. Returns a function that cancels it. */
export function whenIdle(callback: () => void): () => void {
  // Some browsers have no idle callbacks.
  if (typeof requestIdleCallback !== 'function') {
    const timer = setTimeout(callback, 0);
    return () => clearTimeout(timer);
  }
  const request = requestIdleCallback(() => callback());
  return () => cancelIdleCallback(request);
}
