interface ViewabilityTracker {
  onCwtViewable(id: string): void;
  onCwtUnviewable(id: string): void;
}

/** Returns a function that takes the ids of the rows on screen, and reports those that came and went. */
export function createViewableRows(read: () => ViewabilityTracker) {
  let shown: readonly string[] = [];
  let lastToken: string | undefined;
  return (listToken: string, ids: readonly string[]): void => {
    // Another list starts empty: the rows of the last one didn't scroll away.
    const before = listToken === lastToken ? shown : [];
    lastToken = listToken;
    shown = ids;
    for (const id of ids) if (!before.includes(id)) read().onCwtViewable(id);
    for (const id of before) if (!ids.includes(id)) read().onCwtUnviewable(id);
  };
}
