import type { ComponentType } from 'react';
import type { DualFormatArm } from '#app/player';
import type { CardLayout } from '../card-kit';
import type { FeedContainerProps } from '../context/feed-context';
import {
  allowedContainerTypenames,
  createContainerLookup,
  defineContainer,
  type FeedContainerData,
  type FeedEdge,
  type FeedNode,
  type FeedNodeOf,
  feedShelfData,
  feedStreamData,
  feedVideoData,
  getRecsExplanationSelection,
} from '../model';
import { TrackedFeedClipItem } from './clip';
import { ContinueWatchingContainer, vodCardHeight } from './continue-watching';
import { FeedStreamItemGuard, streamCardHeight } from './live-stream';
import { FeedShelfContainer, shelfRowHeight } from './shelf';

/** A kind of feed item with its card. */
export interface FeedContainerDefinition<Node extends FeedNode = FeedNode> extends FeedContainerData<Node> {
  Component: ComponentType<FeedContainerProps<Node>>;
  /** The row's height, if it can be computed without rendering. */
  rowHeight?(edge: FeedEdge & { node: Node }, layout: CardLayout, arm: DualFormatArm): number;
}

export const feedStreamContainer: FeedContainerDefinition<FeedNodeOf<'FeedStream'>> = defineContainer({
  ...feedStreamData,
  Component: FeedStreamItemGuard,
  rowHeight: ({ node, explanation }, layout, arm) =>
    streamCardHeight(node, getRecsExplanationSelection(explanation), layout, arm),
});

const feedShelfContainer: FeedContainerDefinition<FeedNodeOf<'FeedShelf'>> = defineContainer({
  ...feedShelfData,
  Component: FeedShelfContainer,
  rowHeight: ({ node }, layout) => shelfRowHeight(node, layout),
});

const continueWatchingContainer: FeedContainerDefinition<FeedNodeOf<'FeedVideo'>> = defineContainer({
  ...feedVideoData,
  Component: ContinueWatchingContainer,
  rowHeight: (_edge, layout) => vodCardHeight(layout),
});

// biome-ignore lint/suspicious/noExplicitAny: each record takes the nodes of its own kind, by which it is found
type AnyContainer = FeedContainerDefinition<any>;

/** The kinds that the feed can show. Whoever has a card for another one adds its record here. */
export const containerRegistry: readonly AnyContainer[] = [
  feedShelfContainer,
  feedStreamContainer,
  continueWatchingContainer,
];

export const getContainer = createContainerLookup<AnyContainer>(containerRegistry);

/** Cards of the kinds that the feed knows by itself. */
const ITEM_CARDS = { FeedClip: TrackedFeedClipItem } as const;

export const getItemCard = (typename: string | undefined) =>
  (ITEM_CARDS as Record<string, ComponentType<FeedContainerProps<never>>>)[typename ?? ''];

/** The kinds that have a card: the others are left out of the lists. */
export const renderedTypenames = (isFlagOn: (flag: string) => boolean): ReadonlySet<string> =>
  new Set([...allowedContainerTypenames(containerRegistry, isFlagOn), ...Object.keys(ITEM_CARDS)]);
