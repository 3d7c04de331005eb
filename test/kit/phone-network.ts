/**
 * The `fetch` of a phone that runs `atOnce` requests at a time, as Android does with five. The others wait for their turn, and a
 * lost one keeps its place until it is aborted.
 */
export function createPhoneNetwork(send: typeof fetch, atOnce: number): typeof fetch {
  const waiting: (() => void)[] = [];
  let running = 0;
  function runNext(): void {
    if (running < atOnce) waiting.shift()?.();
  }
  function end(): void {
    running--;
    runNext();
  }
  return (uri, request) =>
    new Promise((resolve, reject) => {
      waiting.push(() => {
        running++;
        const answer = request?.signal?.aborted ? Promise.reject(new Error('aborted')) : send(uri, request);
        answer.finally(end).then(resolve, reject);
      });
      runNext();
    });
}
