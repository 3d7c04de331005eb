import { type FeedEdge, getContentId } from '../model';

/** Adds a page to what is there. Items that are known already are left out, unless the service says to keep them. */
export function mergeFeedEdges(
  existing: readonly FeedEdge[],
  incoming: readonly FeedEdge[],
  noDedupe: boolean,
): readonly FeedEdge[] {
  if (noDedupe) return [...existing, ...incoming];
  const known = new Set(existing.map(getContentId));
  const merged = [...existing];
  for (const edge of incoming) {
    const id = getContentId(edge);
    if (id !== null && known.has(id)) continue;
    known.add(id);
    merged.push(edge);
  }
  return merged;
}
