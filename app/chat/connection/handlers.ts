/** Handlers of one kind; a registration gives back its removal. */
export function createHandlers<Args extends unknown[]>() {
  // Never changed, only replaced: a call reaches those that were there when it began, and needs no copy for that.
  let entries: readonly { handler: (...args: Args) => void }[] = [];
  return {
    on(handler: (...args: Args) => void): () => void {
      const entry = { handler };
      entries = [...entries, entry];
      return () => {
        entries = entries.filter((other) => other !== entry);
      };
    },
    call(...args: Args): void {
      for (const { handler } of entries) handler(...args);
    },
  };
}
