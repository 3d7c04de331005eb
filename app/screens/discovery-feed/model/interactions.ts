/*
 * Names feed items to the service and lists the impressions that go out with the next page
 * request. Each function asks the container registry first, and names clips and ads itself when
 * the registry has no entry for them. The registry's answer has three states that must stay apart:
 * undefined for a kind without an entry, null for one that reports nothing, and otherwise the
 * item.
 */
import { getUniqueID } from '#app/platform';
import { type FeedInteractionInput, type FeedInteractionItem, FeedItemType } from '#app/telemetry';
import { getContainerInteractionItem } from './containers';
import type { FeedEdge, FeedNode } from './items-query';

const MAX_PENDING_IMPRESSIONS = 20;

/** How a node is named to the service when the viewer has seen it or done something with it. */
export function nodeToInteractionItem(node: FeedNode): FeedInteractionItem {
  const registered = getContainerInteractionItem(node);
  if (registered) return registered;
  if (node.__typename !== 'FeedClip') {
    return { type: 'FeedAd', id: node.__typename === 'FeedAd' ? node.id : '' };
  }
  const { id = '', slug, broadcaster, game } = node.content ?? {};
  return {
    type: 'FeedClip',
    id,
    content: {
      slug: slug ?? undefined,
      broadcaster: broadcaster && { id: broadcaster.id, displayName: broadcaster.displayName ?? undefined },
      game: game && { id: game.id, displayName: game.displayName ?? undefined },
    },
  };
}

export function reportsFeedInteractions(node: FeedNode): boolean {
  const registered = getContainerInteractionItem(node);
  return registered === undefined
    ? node.__typename === 'FeedClip' || node.__typename === 'FeedAd'
    : registered !== null;
}

function impressionOf({ id, node }: FeedEdge): { itemID: string; itemType: FeedItemType } | null {
  if (!node) return null;
  const registered = getContainerInteractionItem(node);
  if (registered !== undefined) {
    // An entry without a graphqlType gives no impression, even if it can name its item. An empty
    // id falls back to the edge's id.
    return registered?.graphqlType ? { itemID: registered.id || id, itemType: registered.graphqlType } : null;
  }
  if (node.__typename === 'FeedClip') {
    return { itemID: node.content?.slug || id, itemType: FeedItemType.CLIP };
  }
  return node.__typename === 'FeedAd' ? { itemID: id, itemType: FeedItemType.AD } : null;
}

/** The impressions that the request for the next page carries: those of the last loaded items. */
export function buildPendingImpressions(
  edges: readonly FeedEdge[],
  timestamp: string,
): FeedInteractionInput[] {
  // Sequence numbers count places in the whole list from 1, not places in this slice, and skipped
  // items leave gaps. With 24 edges the slice starts at index 4, so its numbers run from 5 to 24.
  const start = Math.max(0, edges.length - MAX_PENDING_IMPRESSIONS);
  return edges.slice(start).flatMap((edge, index) => {
    const feedImpressionInput = impressionOf(edge);
    if (!feedImpressionInput) return [];
    return {
      interactionID: getUniqueID(),
      feedInteractionType: 'FEED_IMPRESSION',
      timestamp,
      sessionSequenceNumber: start + index + 1,
      feedImpressionInput,
    };
  });
}
