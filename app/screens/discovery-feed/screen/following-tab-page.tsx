/*
 * Connects the Following list to the shelf, refresh and retap handling that the feed's tabs share.
 * The outer component watches visibility and hands down two booleans, so the memoised inner one
 * can skip most of its changes. Scroll offsets go from the list to the shelf, which may answer
 * with an offset to pin the list at.
 */
import { memo, useEffect, useRef, useState } from 'react';
import { useStore } from 'zustand';
import { usePlatform } from '#app/platform';
import { useFeedServices, useFeedVisible } from '../context';
import { FollowingPage, FollowingTab } from '../following';
import { FEED_TAB_INDEX, resolveFeedRecommendationsContext } from '../model';
import { useFeedChrome } from './chrome-context';
import { PullIndicator } from './pulled-list';
import { type ScrollsToOffset, useScrollToTop } from './use-scroll-to-top';

/** The Following tab's page. While another tab is shown, opening a theatre re-renders only this component. */
export function FollowingTabPage({ isActive }: { isActive: boolean }) {
  // On an inactive tab this is false whether or not the feed is visible, so ConnectedTab's props
  // stay equal.
  return <ConnectedTab isActive={isActive} isFocused={useFeedVisible() && isActive} />;
}

/** Joins the Following tab to the feed's stories shelf, navigation and tabs. */
const ConnectedTab = memo(function ConnectedTab({
  isActive,
  isFocused,
}: {
  isActive: boolean;
  isFocused: boolean;
}) {
  const { shelf, mayLoad, refetchStories, onFollowingRefreshHandle, onFollowingSettled } = useFeedChrome();
  const { navigation } = useFeedServices();
  const { session } = usePlatform();
  // Fixed at this tab's mount, when the country is usually known. One that came later would load the tab again.
  const [recsContext] = useState(() => resolveFeedRecommendationsContext(session));
  const isShelfPulled = useStore(shelf.store, ({ isPulling }) => isPulling);
  // True only for a refresh without a spinner in the list, so PullIndicator doesn't add a second
  // one.
  const [isRefreshing, setRefreshing] = useState(false);

  const scrollRef = useRef<ScrollsToOffset>(null);
  useScrollToTop(FEED_TAB_INDEX.following, scrollRef);

  const lastOffset = useRef(0);
  const pinRef = useRef<number | null>(null);
  // The shelf is shared, so on return it has to hear this list's offset again. A list left at 300
  // reports 300.
  useEffect(() => {
    if (isActive) shelf.onFeedScroll(lastOffset.current);
  }, [isActive, shelf]);
  function onScrollOffset(offset: number): void {
    // An inactive list pins nothing, and its offset is only remembered.
    pinRef.current = isActive ? shelf.handlePinnedFeedScroll(offset) : null;
    // A pin wins over the reported offset: 40 with a pin of 0 gives 0. The ?? operator matters, as
    // || would discard that 0.
    lastOffset.current = pinRef.current ?? offset;
    if (isActive) shelf.onFeedScroll(lastOffset.current);
  }

  return (
    <>
      <FollowingPage shelfOffset={shelf.pullTranslate} settled={isActive}>
        <FollowingTab
          mayLoad={mayLoad}
          isFocused={isFocused}
          context={recsContext}
          navigation={navigation}
          scrollRef={scrollRef}
          shelfGesture={shelf.shelfGesture}
          feedPinOffsetRef={pinRef}
          onScrollOffset={onScrollOffset}
          canPullList={!isShelfPulled}
          onRefreshHandle={onFollowingRefreshHandle}
          onRefresh={refetchStories}
          onRefreshStateChange={(refreshing, showsSpinner) => setRefreshing(refreshing && !showsSpinner)}
          onSettled={onFollowingSettled}
        />
      </FollowingPage>
      {isActive && <PullIndicator isRefreshing={isRefreshing} chromeBottom={0} />}
    </>
  );
});
