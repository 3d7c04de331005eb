import type { ComponentType } from 'react';
import type { DualFormatArm } from '#app/player';
import { FeedAdCard, feedAdMediaHeight, feedAdRowHeight, placementTypeOf } from '../ads';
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
import { RecapRow, recapRowHeight } from '../recaps-shelf';
import { TrackedFeedClipItem } from './clip';
import { ContinueWatchingContainer, vodCardHeight } from './continue-watching';
import { FeedStreamItemGuard, streamCardHeight } from './live-stream';
import { FeedShelfContainer, shelfRowHeight } from './shelf';

/** A kind of feed item with its card. */
export interface FeedContainerDefinition<Node extends FeedNode = FeedNode> extends FeedContainerData<Node> {
  Component: ComponentType<FeedContainerProps<Node>>;
  /** The row's height, if it can be computed without rendering. */
  rowHeight?(
    edge: FeedEdge & { node: Node },
    layout: CardLayout,
    arm: DualFormatArm,
    recapCount: number,
  ): number;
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

/** Not in the model's `containerData`: the feed tracks this row by its own rule, from the session's cards. */
const recapContainer: FeedContainerDefinition<FeedNodeOf<'FeedRecap'>> = defineContainer({
  typename: 'FeedRecap',
  focusBox: ({ measuredHeight, viewportHeight }) => measuredHeight ?? viewportHeight,
  contentId: () => null,
  analytics: {},
  Component: RecapRow,
  rowHeight: (_edge, layout, _arm, recapCount) => recapRowHeight(recapCount, layout),
});

/** The list's record of ad rows. The model doesn't read it: it has rules of its own for an ad's id and analytics. */
const feedAdContainer: FeedContainerDefinition<FeedNodeOf<'FeedAd'>> = defineContainer({
  typename: 'FeedAd',
  Component: FeedAdCard,
  focusBox: ({ node, cardWidth, viewportHeight }) =>
    feedAdMediaHeight(placementTypeOf(node), cardWidth, viewportHeight),
  rowHeight: ({ node }, layout) => feedAdRowHeight(placementTypeOf(node), layout),
  contentId: ({ id }) => id,
  analytics: {},
});

// biome-ignore lint/suspicious/noExplicitAny: each record takes the nodes of its own kind, by which it is found
type AnyContainer = FeedContainerDefinition<any>;

/** The kinds that the feed can show. Whoever has a card for another one adds its record here. */
export const containerRegistry: readonly AnyContainer[] = [
  feedShelfContainer,
  feedStreamContainer,
  continueWatchingContainer,
  feedAdContainer,
  recapContainer,
];

export const getContainer = createContainerLookup<AnyContainer>(containerRegistry);

/** Cards of the kinds that the feed knows by itself. */
const ITEM_CARDS = { FeedClip: TrackedFeedClipItem } as const;

export const getItemCard = (typename: string | undefined) =>
  (ITEM_CARDS as Record<string, ComponentType<FeedContainerProps<never>>>)[typename ?? ''];

/** The kinds that have a card: the others are left out of the lists. */
export const renderedTypenames = (isFlagOn: (flag: string) => boolean): ReadonlySet<string> =>
  new Set([...allowedContainerTypenames(containerRegistry, isFlagOn), ...Object.keys(ITEM_CARDS)]);
