import { type ReactNode, useEffect, useMemo, useState } from 'react';
import { View } from 'react-native';
import { usePlatform } from '#app/platform';
import { recapsShelfHadItems } from '#app/settings';
import { hydrateStorage } from '#app/storage';
import { ErrorBoundary } from '#app/telemetry';
import { useFeedVisible } from '../context';
import {
  bigSixShowsFeedItem,
  FollowedChannelsHeader,
  useBigSixSubfeedRow,
  useBigSixVariant,
  usePrefetchFeedFollowedChannelsRecs,
} from '../followed-channels';
import { SUBFEEDS_TO_FEED_ITEM_GAP } from '../model';
import { RecapsShelfHeader, useRecapsShelfEnabled } from '../recaps-shelf';
import { useFeedChrome } from './chrome-context';

/** The followed channels of the unfiltered live feed, in the place that the viewer's arm gives them. */
export function useFollowedChannels(generation: number) {
  const { isLoggedIn } = usePlatform().session;
  const { subfeeds, recsContext, mayLoad, openFollowing } = useFeedChrome();
  const arm = useBigSixVariant();
  const isEligible = isLoggedIn && !subfeeds.live.isFiltered;
  usePrefetchFeedFollowedChannelsRecs(mayLoad && isEligible && arm !== 'control', recsContext, generation);
  const inBand = useBigSixSubfeedRow(arm, isEligible, mayLoad, recsContext);
  const inHeader = useMemo(
    () =>
      isEligible &&
      bigSixShowsFeedItem(arm) && (
        <ErrorBoundary name="FeedFollowedChannels" level="error">
          <FollowedChannelsHeader
            enabled={mayLoad}
            recsContext={recsContext}
            onSeeAll={openFollowing}
            arm={arm}
          />
        </ErrorBoundary>
      ),
    [isEligible, arm, mayLoad, recsContext, openFollowing],
  );
  return { inBand, inHeader };
}

/** The recaps shelf. It reads the feed's visibility itself, so that a change doesn't re-render the list. */
function RecapsShelf({ generation }: { generation: number }) {
  const { mayLoad } = useFeedChrome();
  return <RecapsShelfHeader enabled={mayLoad} refreshKey={generation} feedVisible={useFeedVisible()} />;
}

/** Puts the recaps shelf above the other shelves of the unfiltered live feed. */
export function useWithRecapsShelf(generation: number, others: ReactNode): ReactNode {
  const { isLoggedIn } = usePlatform().session;
  const { subfeeds, mayLoad } = useFeedChrome();
  const isShown = useRecapsShelfEnabled() && isLoggedIn && !subfeeds.live.isFiltered;
  const isNeeded = isShown && mayLoad;
  // Beside the first page: a shelf that renders after the cards pushes them away under the viewer's finger.
  useEffect(() => {
    if (!isNeeded) return;
    void RecapsShelfHeader.preload();
    void hydrateStorage(recapsShelfHadItems);
  }, [isNeeded]);
  return useMemo(
    () =>
      (isShown || others) && (
        <>
          {isShown && (
            <ErrorBoundary name="FeedRecapsShelf" level="error">
              <RecapsShelf generation={generation} />
            </ErrorBoundary>
          )}
          {others}
        </>
      ),
    [isShown, generation, others],
  );
}

/** The live list's header, with its height: room for the chips band, then the shelves. */
export function useListHeader(chromeBottom: number, shelves: ReactNode) {
  const [shelvesHeight, setShelvesHeight] = useState(0);
  const inset = chromeBottom > 0 ? chromeBottom + SUBFEEDS_TO_FEED_ITEM_GAP : 0;
  const listHeader = useMemo(
    () => (
      <View style={{ paddingTop: inset }}>
        {shelves && (
          <View onLayout={({ nativeEvent }) => setShelvesHeight(nativeEvent.layout.height)}>{shelves}</View>
        )}
      </View>
    ),
    [inset, shelves],
  );
  return { listHeader, headerHeight: inset + (shelves ? shelvesHeight : 0) };
}
