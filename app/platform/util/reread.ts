/** A busy topic can overtake every response. Its own messages then bring the answer up to date. */
const MAX_READS = 5;

/**
 * Calls `reread` until no message has overtaken its response, which may have undone what the message said.
 * `countMessages` returns how many messages there have been.
 */
export async function rereadUntilCurrent(reread: () => unknown, countMessages: () => number): Promise<void> {
  for (let reads = 0; reads < MAX_READS; reads++) {
    const countBefore = countMessages();
    await reread();
    if (countMessages() === countBefore) return;
  }
}
