import { useEffect, useState } from 'react';
import { clock, type TimerHandle } from '#app/platform';
import { useFeedVisible } from '../context';
import { useActiveCardStoreApi } from '../focus';
import { type FeedListItem, isEndOfContentRow } from '../list';
import { FEED_TAB_INDEX } from '../model';
import { useFirstCardPreload, useNextCardPreload } from '../preload';

/** How long a card must have been active before the next one is preloaded. */
const PRELOAD_DELAY_MS = 250;

/** Preloads the card after the active one. A new active card re-renders only this component. */
export function CardPreloads({ rows, isActive }: { rows: readonly FeedListItem[]; isActive: boolean }) {
  // The tab stays mounted behind Clips, whose videos would share the connection with a preload.
  const conditions = { freeScrollActive: isActive, feedVisible: useFeedVisible() };
  const activeCard = useActiveCardStoreApi();
  const [next, setNext] = useState(1);
  useEffect(() => {
    let timer: TimerHandle | null = null;
    const stop = () => {
      if (timer !== null) clock().clearTimeout(timer);
    };
    // Debounced: while scrolling, every card would briefly be the next one.
    const unsubscribe = activeCard.subscribe(({ activeTab, activeIndex, mountEligible }) => {
      if (activeTab !== FEED_TAB_INDEX.live) return;
      stop();
      if (mountEligible) timer = clock().setTimeout(() => setNext(activeIndex + 1), PRELOAD_DELAY_MS);
    });
    return () => {
      stop();
      unsubscribe();
    };
  }, [activeCard]);
  const nodeAt = (index: number) => {
    const row = rows[index];
    return row && !isEndOfContentRow(row) ? row.node : null;
  };
  useFirstCardPreload(nodeAt(0), conditions);
  useNextCardPreload(nodeAt(next), conditions);
  return null;
}
