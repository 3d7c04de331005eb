export interface TapTimes {
  /** The first picture without a spinner. */
  video: number;
  /** The first new frame after it. */
  moving: number;
  /** The first chat line. */
  chat: number;
}

/**
 * Times what shows after the next tap: `await times` then has the milliseconds as `TapTimes`. Runs in the page.
 *
 * A stream that the card hands over is painted with its last frame at once, but browsers only report new frames.
 */
export const WATCH = `() => {
  const find = (id) => document.querySelector('[data-testid="' + id + '"]');
  const until = (isThere) => new Promise((resolve) => {
    const look = () => (isThere() ? resolve() : requestAnimationFrame(look));
    look();
  });
  const video = () => find('theatre-player')?.querySelector('video');
  const hasPicture = () =>
    video()?.readyState >= HTMLMediaElement.HAVE_CURRENT_DATA && !find('theatre-video-loading-spinner');
  globalThis.times = new Promise((resolve) => {
    addEventListener('pointerup', () => {
      const start = performance.now();
      const since = () => performance.now() - start;
      const painted = until(hasPicture).then(() => new Promise(requestAnimationFrame));
      const moved = until(video)
        .then(() => new Promise((shown) => video().requestVideoFrameCallback(shown)))
        .then(() => painted);
      const line = until(() => find('chat-message-list-container')?.textContent);
      Promise.all([painted, moved, line].map((event) => event.then(since)))
        .then(([video, moving, chat]) => resolve({ video, moving, chat }));
    }, { once: true, capture: true });
  });
}`;
