import type { FeedEdge } from './items-query';

export type ResolveContentId = (edge: FeedEdge) => string | null | undefined;

/** The id of the item itself, where an edge's id names its recommendation. Null for an item without one. */
export function getContentId(edge: FeedEdge, resolveRegistered?: ResolveContentId): string | null {
  const { node } = edge;
  switch (node?.__typename) {
    case 'FeedStream':
      return node.content?.id ? `stream:${node.content.id}` : null;
    case 'FeedClip':
      return node.content?.id ? `clip:${node.content.id}` : null;
    case 'FeedAd':
      return `ad:${node.id}`;
    default:
      return resolveRegistered?.(edge) ?? null;
  }
}

/** The channel of a live card; none for other rows. */
export const liveChannelIdOf = ({ node }: FeedEdge): string | undefined =>
  node?.__typename === 'FeedStream' ? node.content?.broadcaster?.id : undefined;
