/** Times the first video frame and the first chat line after the next tap. Runs in the page. */
export const WATCH = `() => {
  const find = (id) => document.querySelector('[data-testid="' + id + '"]');
  const until = (isThere) => new Promise((resolve) => {
    const look = () => (isThere() ? resolve(performance.now()) : requestAnimationFrame(look));
    look();
  });
  globalThis.times = new Promise((resolve) => {
    addEventListener('pointerup', () => {
      const start = performance.now();
      const video = () => find('theatre-player')?.querySelector('video');
      const picture = until(video)
        .then(() => new Promise((shown) => video().requestVideoFrameCallback(shown)))
        .then(() => until(() => !find('theatre-video-loading-spinner')));
      const line = until(() => find('chat-message-list-container')?.textContent);
      Promise.all([picture, line]).then(([video, chat]) => resolve({ video: video - start, chat: chat - start }));
    }, { once: true, capture: true });
  });
}`;
