import { type RefObject, useCallback, useEffect, useState } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { useLatestRef, useTrack } from '#app/platform';
import { useFeedVisible } from '../context';
import type { FeedListRef, ScrollTarget } from '../list';
import {
  buildSubfeedChipImpressionParams,
  SUBFEEDS_TO_FEED_ITEM_GAP,
  trackSubfeedChipImpression,
} from '../model';
import {
  type BandReplacement,
  chipsBandHeight,
  SubfeedChipsBand,
  useSubfeedChipsVisibility,
} from '../subfeeds';
import { useFeedChrome } from './chrome-context';

/** Joins one tab's list to the stories shelf and to its chips band. */
export function useListChrome({
  tab,
  isActive,
  listRef,
  replacement = null,
}: {
  tab: 'live' | 'clips';
  isActive: boolean;
  listRef: RefObject<FeedListRef | null>;
  replacement?: BandReplacement | null;
}) {
  const track = useTrack();
  const { shelf, subfeeds } = useFeedChrome();
  const { chips, activeId, loading, select } = subfeeds[tab];
  const { chipsOpacity, chipsInteractive, controls } = useSubfeedChipsVisibility();
  const scrimOpacity = useSharedValue(0);
  const chromeBottom = chipsBandHeight(subfeeds[tab], replacement);
  useEffect(() => controls.onChipsLayout(chromeBottom), [controls, chromeBottom]);

  const latestActive = useLatestRef(isActive);
  const [target] = useState<ScrollTarget>(() => {
    let scrim = 0;
    function follow(offset: number): void {
      shelf.onFeedScroll(offset);
      const next = Math.min(Math.max(offset / SUBFEEDS_TO_FEED_ITEM_GAP, 0), 1);
      if (next !== scrim) scrimOpacity.set(next);
      scrim = next;
      if (offset <= 0) controls.unhide();
    }
    return {
      isActive: () => latestActive.current,
      scrollTo: (offset) => void listRef.current?.scrollToOffset({ offset, animated: false }),
      chrome: {
        hold: shelf.handlePinnedFeedScroll,
        onScroll(offset, delta) {
          controls.onScrollDelta(delta, offset < 0);
          follow(offset);
        },
        onPlaced: follow,
        onScrollEnd: controls.onScrollEnd,
      },
    };
  });

  const onChipImpression = useCallback(
    (id: string) => {
      const chip = buildSubfeedChipImpressionParams(id, chips, activeId, tab === 'live' ? 'LIVE' : 'CLIPS');
      if (chip) trackSubfeedChipImpression(track, chip);
    },
    [track, chips, activeId, tab],
  );
  const isShown = useFeedVisible() && isActive;
  const band = (
    <SubfeedChipsBand
      chips={chips}
      activeId={activeId}
      tabKey={tab}
      isShown={isShown}
      onSelect={select}
      onChipImpression={onChipImpression}
      height={chromeBottom}
      opacity={chipsOpacity}
      interactive={chipsInteractive}
      onFocus={controls.unhide}
      scrimOpacity={tab === 'live' ? scrimOpacity : undefined}
      subfeedsLoading={loading}
      replacement={replacement}
    />
  );
  return { target, band, chromeBottom };
}
