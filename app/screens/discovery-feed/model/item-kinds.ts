import type { AnalyticsProperties } from '#app/platform';
import type { DualFormatArm } from '#app/player';
import { type FeedInteractionItem, FeedItemType } from '#app/telemetry';
import { getRecsExplanationSelection, isClipsShelf } from './explanation';
import type { FeedEdge, FeedNode, FeedNodeOf } from './items-query';
import {
  buildClipProperties,
  buildRecapProperties,
  buildStreamProperties,
  buildVodProperties,
} from './properties';
import type { RecapCard } from './recap-card';

/** The names under which the wait for a row is measured. */
export interface CwtSeries {
  keyPrefix: string;
  labelPrefix: string;
}

interface DisplayContext {
  dualFormatArm: DualFormatArm;
  recapCards: readonly RecapCard[];
  /** The recap that the viewer has tapped. */
  selectedRecap?: RecapCard;
}

/** What the feed knows of a kind of item, apart from its row. */
interface FeedItemKind<Node extends FeedNode = FeedNode> {
  /** The id that deduplicates an item across pages. Without one it is never treated as a repeat. */
  contentId(node: Node): string | null | undefined;
  /** The properties of the item's display events. Null sends none. */
  displayProperties: ((node: Node, about: DisplayContext) => AnalyticsProperties) | null;
  /** How the item is named to the service when the viewer has seen it or done something with it. Null reports nothing. */
  interactionItem: ((node: Node) => Omit<FeedInteractionItem, 'type'> & { graphqlType: FeedItemType }) | null;
  /** The item's id in the impressions that the request for the next page carries. Without one, the edge's id. */
  impressionId?(node: Node): string | null | undefined;
  /** Without it, the waits count among those of all cards. */
  cwtSeries?(node: Node, edge: FeedEdge): CwtSeries;
}

/** Every kind of item that the feed shows. Their rows are in `containers/registry.ts`, which imports this. */
const ITEM_KINDS: { readonly [Kind in FeedNode['__typename']]: FeedItemKind<FeedNodeOf<Kind>> } = {
  FeedStream: {
    contentId: ({ content }) => content?.id,
    displayProperties: (node, { dualFormatArm }) => buildStreamProperties(node, dualFormatArm),
    interactionItem({ content }) {
      const { broadcaster, game } = content ?? {};
      const id = broadcaster?.id ?? '';
      return {
        id,
        graphqlType: FeedItemType.LIVESTREAM,
        content: {
          broadcaster: { id, displayName: broadcaster?.displayName ?? '' },
          game: game && { id: game.id, displayName: game.displayName ?? undefined },
        },
      };
    },
    impressionId: ({ content }) => content?.broadcaster?.id,
  },
  FeedClip: {
    contentId: ({ content }) => content?.id,
    displayProperties: buildClipProperties,
    interactionItem({ content }) {
      const { id = '', slug, broadcaster, game } = content ?? {};
      return {
        id,
        graphqlType: FeedItemType.CLIP,
        content: {
          slug: slug ?? undefined,
          broadcaster: broadcaster && {
            id: broadcaster.id,
            displayName: broadcaster.displayName ?? undefined,
          },
          game: game && { id: game.id, displayName: game.displayName ?? undefined },
        },
      };
    },
    impressionId: ({ content }) => content?.slug,
  },
  FeedVideo: {
    contentId: ({ content }) => content?.id,
    displayProperties: buildVodProperties,
    interactionItem: null,
  },
  FeedAd: {
    contentId: ({ id }) => id,
    displayProperties: () => ({}),
    interactionItem: ({ id }) => ({ id, graphqlType: FeedItemType.AD }),
  },
  FeedShelf: {
    contentId: () => null,
    displayProperties: null,
    interactionItem: null,
    cwtSeries: (node, { explanation }) =>
      isClipsShelf(node, getRecsExplanationSelection(explanation))
        ? { keyPrefix: 'clips-shelf', labelPrefix: 'Clips Shelf' }
        : { keyPrefix: 'shelf', labelPrefix: 'Shelf' },
  },
  FeedRecap: {
    contentId: () => null,
    displayProperties: (_node, { recapCards, selectedRecap }) =>
      buildRecapProperties(recapCards, selectedRecap),
    interactionItem: null,
  },
};

/** Undefined for a kind that a newer service sends, and this version doesn't know. */
const kindOf = (node: FeedNode | null | undefined) =>
  node ? (ITEM_KINDS[node.__typename] as FeedItemKind | undefined) : undefined;

export const isKnownItem = ({ node }: FeedEdge): boolean => kindOf(node) !== undefined;

/** The id of the item itself, where an edge's id names its recommendation. Null for an item without one. */
export function getContentId({ node }: FeedEdge): string | null {
  const id = node && kindOf(node)?.contentId(node);
  return id ? `${node.__typename}:${id}` : null;
}

/** The properties of an item's display events. Null for kinds that aren't reported as shown. */
export const displayPropertiesOf = (node: FeedNode, about: DisplayContext): AnalyticsProperties | null =>
  kindOf(node)?.displayProperties?.(node, about) ?? null;

/** Whether the service is told what the viewer does with an item of this kind. */
export const reportsFeedInteractions = (node: FeedNode): boolean => !!kindOf(node)?.interactionItem;

export const nodeToInteractionItem = (node: FeedNode): FeedInteractionItem => ({
  type: node.__typename,
  id: '',
  ...kindOf(node)?.interactionItem?.(node),
});

/** How an impression names the item. Null for kinds without interactions. */
export function impressionOf({ id, node }: FeedEdge): { itemID: string; itemType: FeedItemType } | null {
  const kind = kindOf(node);
  const itemType = node && kind?.interactionItem?.(node).graphqlType;
  return itemType ? { itemID: kind?.impressionId?.(node) || id, itemType } : null;
}

export const cwtSeriesOf = (edge: FeedEdge): CwtSeries | undefined =>
  edge.node ? kindOf(edge.node)?.cwtSeries?.(edge.node, edge) : undefined;

/** The channel of a live card; none for other rows. */
export const liveChannelIdOf = ({ node }: FeedEdge): string | undefined =>
  node?.__typename === 'FeedStream' ? node.content?.broadcaster?.id : undefined;
