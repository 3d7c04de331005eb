import { useEffect, useMemo } from 'react';
import { useLatestRef } from '#app/platform';
import type { FeedEdge, RecapCard } from '../../model';
import { placementTypeOf } from '../model';
import { edgeToRequesterItem } from '../request';
import { useFeedAdStoreApi } from '../slots';
import { type AdQueueOptions, createAdQueue } from './queue';

export interface FeedAdCoordinatorOptions extends AdQueueOptions {
  edges: readonly FeedEdge[];
  /**
   * A new id starts the ads over, but keeps those of the other loaded feeds. Change it together with `edges`: only a new list
   * is searched for slots.
   */
  feedSessionID: string;
  recapCards?: readonly RecapCard[];
}

/** Turns the feed's ad rows into slots and keeps them filled. */
export function useFeedAdCoordinator({
  edges,
  feedSessionID,
  recapCards,
  ...options
}: FeedAdCoordinatorOptions): void {
  const store = useFeedAdStoreApi();
  const items = useMemo(
    () => edges.flatMap(({ node }) => edgeToRequesterItem(node, recapCards ?? []) ?? []),
    [edges, recapCards],
  );
  const latest = useLatestRef({ ...options, items });
  const queue = useMemo(() => createAdQueue(store, () => latest.current), [store, latest]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the feed session is what starts the queue over
  useEffect(() => queue.startOver(), [queue, feedSessionID]);

  useEffect(() => {
    const ads = edges.flatMap(({ node }) =>
      node?.__typename === 'FeedAd'
        ? { id: node.id, adSessionID: node.adSessionID ?? '', adType: placementTypeOf(node) }
        : [],
    );
    store.getState().detectSlots(ads);
  }, [store, edges]);

  useEffect(() => store.subscribe(queue.dispatchNext), [store, queue]);
  useEffect(() => store.subscribe(queue.reportRemovals), [store, queue]);

  const { interactive = true } = options;
  useEffect(() => {
    if (interactive) queue.dispatchNext();
  }, [queue, interactive]);
}
