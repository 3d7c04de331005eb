import type { AnalyticsProperties } from '#app/platform';
import { type DualFormatArm, isStreamVertical } from '#app/player';
import { type FeedInteractionItem, FeedItemType } from '#app/telemetry';
import { freeScrollVideoHeight } from './card-layout';
import { getRecsExplanationSelection, isClipsShelf } from './explanation';
import type { FeedEdge, FeedNode, FeedNodeOf, RecommendationExplanation } from './items-query';
import { buildStreamProperties, buildVodProperties } from './properties';

export interface FocusContext<Node> {
  node: Node;
  cardWidth: number;
  viewportHeight: number;
  dualFormatArm: DualFormatArm;
  /** The row's height once it has rendered, for kinds that measure their content. */
  measuredHeight?: number;
}

/** The names under which the wait for a row is measured. */
export interface CwtSeries {
  keyPrefix: string;
  labelPrefix: string;
}

export type ContainerInteractionItem = FeedInteractionItem & { graphqlType: FeedItemType };

/**
 * The data side of one kind of feed item. Its component is added in `containers/registry.ts`, because
 * components import the feed and the feed imports this.
 */
export interface FeedContainerData<Node extends FeedNode = FeedNode> {
  typename: Node['__typename'];
  latencyName?: string;
  /** Whether the row's height is measured, and passed to `focusBox`. */
  measuresContent?: boolean;
  /** Height of the part from the row's top by which the row is chosen as the active one. */
  focusBox(context: FocusContext<Node>): number;
  /** The id that deduplicates an item across pages. Without one it is never treated as a repeat. */
  contentId(node: Node): string | null | undefined;
  /** The flag that must be on for this kind to show. */
  flag?: string;
  analytics: {
    /** The display event's properties; false sends no such event. */
    displayProps?: false | ((node: Node, about: { dualFormatArm: DualFormatArm }) => AnalyticsProperties);
    /** The item for which interactions are reported to the service; false reports none. */
    interactionItem?: false | ((node: Node) => Omit<ContainerInteractionItem, 'type'> | null);
    cwtSeries?(node: Node, about: { explanation?: RecommendationExplanation | null }): CwtSeries;
  };
}

export const defineContainer = <Definition>(definition: Definition): Definition => definition;

export const feedShelfData: FeedContainerData<FeedNodeOf<'FeedShelf'>> = defineContainer({
  typename: 'FeedShelf',
  measuresContent: true,
  focusBox: ({ measuredHeight, viewportHeight }) => measuredHeight ?? viewportHeight,
  contentId: () => null,
  analytics: {
    displayProps: false,
    interactionItem: false,
    cwtSeries: (node, { explanation }) =>
      isClipsShelf(node, getRecsExplanationSelection(explanation))
        ? { keyPrefix: 'clips-shelf', labelPrefix: 'Clips Shelf' }
        : { keyPrefix: 'shelf', labelPrefix: 'Shelf' },
  },
});

export const feedStreamData: FeedContainerData<FeedNodeOf<'FeedStream'>> = defineContainer({
  typename: 'FeedStream',
  latencyName: 'FeedStreamItem',
  focusBox: ({ node, cardWidth, viewportHeight, dualFormatArm }) =>
    freeScrollVideoHeight({
      cardWidth,
      viewportHeight,
      isVertical: isStreamVertical(node.content ?? {}, dualFormatArm),
    }),
  contentId: ({ content }) => content?.id,
  analytics: {
    displayProps: (node, { dualFormatArm }) => buildStreamProperties(node, dualFormatArm),
    interactionItem: ({ content }) => {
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
  },
});

export const feedVideoData: FeedContainerData<FeedNodeOf<'FeedVideo'>> = defineContainer({
  typename: 'FeedVideo',
  focusBox: ({ cardWidth, viewportHeight }) =>
    freeScrollVideoHeight({ cardWidth, viewportHeight, isVertical: false }),
  contentId: ({ content }) => content?.id,
  analytics: { displayProps: buildVodProperties, interactionItem: false },
});

// biome-ignore lint/suspicious/noExplicitAny: each record takes the nodes of its own kind, by which it is found
export type AnyContainerData = FeedContainerData<any>;
export type ContainerLookup<Definition extends AnyContainerData = AnyContainerData> = (
  typename: string | undefined,
) => Definition | undefined;

export function createContainerLookup<Definition extends AnyContainerData>(
  definitions: readonly Definition[],
): ContainerLookup<Definition> {
  const byTypename = new Map<string | undefined, Definition>();
  for (const definition of definitions) {
    if (byTypename.has(definition.typename)) {
      throw new Error(
        `Duplicate feed container for typename "${definition.typename}": two containers cannot claim the same feed item type.`,
      );
    }
    byTypename.set(definition.typename, definition);
  }
  return (typename) => byTypename.get(typename);
}

export const containerData: readonly AnyContainerData[] = [feedShelfData, feedStreamData, feedVideoData];

const getContainerData = createContainerLookup(containerData);

export const allowedContainerTypenames = (
  definitions: readonly AnyContainerData[],
  isFlagOn: (flag: string) => boolean,
): ReadonlySet<string> =>
  new Set(definitions.filter(({ flag }) => !flag || isFlagOn(flag)).map(({ typename }) => typename));

/** In these resolvers, undefined means an unregistered kind, for which the feed's own rule applies. */

export const makeRegisteredContentIdResolver =
  (lookup: ContainerLookup) =>
  ({ node }: FeedEdge): string | null => {
    const id = node && lookup(node.__typename)?.contentId(node);
    return id ? `${node.__typename}:${id}` : null;
  };

export const makeContainerDisplayPropsResolver =
  (lookup: ContainerLookup) =>
  (node: FeedNode, about: { dualFormatArm: DualFormatArm }): AnalyticsProperties | false | undefined => {
    const container = lookup(node.__typename);
    if (!container) return undefined;
    const { displayProps } = container.analytics;
    return typeof displayProps === 'function' ? displayProps(node, about) : (displayProps ?? {});
  };

export const makeContainerInteractionItemResolver =
  (lookup: ContainerLookup) =>
  (node: FeedNode): ContainerInteractionItem | null | undefined => {
    const container = lookup(node.__typename);
    if (!container) return undefined;
    const { interactionItem } = container.analytics;
    const item = typeof interactionItem === 'function' ? interactionItem(node) : null;
    return item && { type: node.__typename, ...item };
  };

export const getRegisteredContentId = makeRegisteredContentIdResolver(getContainerData);
export const getContainerDisplayProps = makeContainerDisplayPropsResolver(getContainerData);
export const getContainerInteractionItem = makeContainerInteractionItemResolver(getContainerData);

export const containerCwtSeries = (
  { analytics }: AnyContainerData,
  node: FeedNode,
  about: { explanation?: RecommendationExplanation | null },
): CwtSeries | undefined => analytics.cwtSeries?.(node, about);
