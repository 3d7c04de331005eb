import { type FeedEdge, getContentId, type ResolveContentId } from '../model';

/** Adds a page to what is there. Items that are known already are left out, unless the service says to keep them. */
export function mergeFeedEdges(
  existing: readonly FeedEdge[],
  incoming: readonly FeedEdge[],
  noDedupe: boolean,
  resolveRegistered?: ResolveContentId,
): readonly FeedEdge[] {
  if (noDedupe) return [...existing, ...incoming];
  const known = new Set(existing.map((edge) => getContentId(edge, resolveRegistered)));
  const merged = [...existing];
  for (const edge of incoming) {
    const id = getContentId(edge, resolveRegistered);
    if (id !== null && known.has(id)) continue;
    known.add(id);
    merged.push(edge);
  }
  return merged;
}
