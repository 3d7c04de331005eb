/*
 * Builds the discovery feed's screen: a pager with one page for each tab, the chrome above it, and
 * the providers that the cards read from. The shown tab is the hub: from it follow the pager's
 * page, the theme, the location, the store session to fetch and the pages to mount. Taps, swipes
 * and links meet in changeTab, which updates the active-card store and React state together. The
 * hooks depend on their order, as the services need the chrome value's location and subfeeds, and
 * the links need the services. First loads wait until the cold-load deferral ends.
 */
import { type ComponentType, memo, useCallback, useEffect, useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { lazyComponent, PemmaroWatermark, SheetHost, ThemeProvider } from '#app/components';
import { TabPager } from '#app/components/pager';
import { hostNavigation, hostVisibility } from '#app/host';
import { Place, useDevStamp, usePlatform } from '#app/platform';
import {
  ErrorBoundary,
  LatencyRootProvider,
  LatencyScope,
  useApiQuerySink,
  usePageTracking,
  useReportHostPreloadQuery,
} from '#app/telemetry';
import { useTheatreSurfaceActive } from '#app/theatre-session/entry';
import { FeedAdCoordinator } from '../ads';
import { FeedStaffDebugProvider } from '../cards/menu';
import { useDualFormatArm } from '../cards/playback';
import { useIsClipHeld } from '../clips/pager';
import { ClipProgressProvider } from '../clips/progress';
import {
  hostFeedCover,
  resolveInsets,
  useAppLaunchConsumed,
  useDeferFeedColdLoad,
  useFeedMountedAfterCover,
  useMountOnce,
  usePreloadedFeed,
  useSeedCurrentUserFromPreload,
} from '../cold-start';
import { DualFormatArmContext, FeedLinksContext, FeedServicesProvider, FeedVisibleContext } from '../context';
import { UncoverFeedForLinks, useFeedLinks } from '../deep-links';
import { FeedSleep, useActiveCardStoreApi, useAndroidFeedAccessibilityOrder } from '../focus';
import { FeedPrompts, FeedSoundSync } from '../host-sync';
import {
  entryReferralFromParams,
  FEED_TAB_INDEX,
  type FeedRecommendationsContext,
  type FeedTabKey,
  TABS,
} from '../model';
import { type FeedTab, useFeedTabs } from '../navigation';
import { useHostTheatreWarm, useTheatreCodePreload } from '../preload';
import { feedKey, useFeedSelector, useFeedStoreApi } from '../store';
import {
  FEED_PAGE_NAME,
  FeedPageviews,
  resolveVerticalFeedAvailability,
  useFeedAvailability,
  verticalFeedAvailabilityName,
} from '../tracking';
import { FeedChromeContext } from './chrome-context';
import { ClipsTab } from './clips-tab';
import { useFeedServicesValue } from './feed-services';
import { useFeedTheme } from './feed-theme';
import { LiveTab } from './live-tab';
import { useAdjacentTabsPrewarm } from './prewarm';
import { FeedTopChrome, useBelowShelfStyle } from './top-chrome';
import { useFailedPageRepeats } from './use-failed-page-repeats';
import { useFeedChromeValue } from './use-feed-chrome';
import { type FeedEntry, type FeedPlace, useFillPlace } from './use-feed-entry';
import { useFeedLaunchDestination, useFeedVisibility } from './use-feed-visible';
import { usePageMeasurements } from './use-page-measurements';
import { useStaffDebugSource } from './use-staff-debug';

/**
 * Following sits behind a dynamic import, while Live, the fallback tab, and Clips are imported
 * statically and can render at once. The Record type makes the compiler ask for a page when a key
 * is added to FeedTabKey.
 */
const PAGES: Record<FeedTabKey, ComponentType<{ isActive: boolean }>> = {
  following: lazyComponent(async () => (await import('./following-tab-page')).FollowingTabPage),
  live: LiveTab,
  clips: ClipsTab,
};

interface FeedPagesProps {
  tabs: readonly FeedTab[];
  /**
   * A position in tabs, not a FEED_TAB_INDEX value; the two can differ when tabs lacks a tab.
   */
  activePage: number;
  /** The pages to mount beside the active one. */
  made: ReadonlySet<string>;
  /** Follows the pager's position, in pages. */
  progress: SharedValue<number>;
  /**
   * Receives a position in tabs, which openPage turns back into a tab key.
   */
  onPageSettled(page: number): void;
  /**
   * Both ends are included, so a range of 0 to 1 means two pages.
   */
  onVisiblePagesChange(first: number, last: number): void;
}

/** The tabs' pages. Memoised, because the feed's own state changes several times while it loads. */
const FeedPages = memo(function FeedPages({ tabs, made, progress, ...pager }: FeedPagesProps) {
  // Memo compares props by identity, so tabs, made, progress and the callbacks have to stay the
  // same objects between renders. An inline callback passed by the parent would make the pages
  // render with each of its state changes.
  return (
    <TabPager
      {...pager}
      testID="feed-pager"
      isLocked={useIsClipHeld()}
      onProgress={(position) => progress.set(position)}
      pages={tabs.map(({ key }, index) => {
        const Page = PAGES[key];
        const isActive = index === pager.activePage;
        // Each tab keeps its entry, so positions stay aligned with tabs, but the element is false
        // until the page is made. The active page counts even when made lacks it: a link can open
        // a tab that the pager has not yet reported as visible.
        return {
          key,
          element: (made.has(key) || isActive) && (
            <Place isInFront={isActive}>
              <LatencyScope active={isActive}>
                <Page isActive={isActive} />
              </LatencyScope>
            </Place>
          ),
        };
      })}
    />
  );
});

interface FeedBackgroundProps {
  feedVisible: boolean;
  /** Following has no videos, so there the sound is left to the mini player and other apps. */
  isShowingVideos: boolean;
  /** The session of the shown tab. */
  sessionKey: string;
  /**
   * True when the feed is visible and the shown session has at least one edge left after
   * filtering.
   */
  isShowingContent: boolean;
}

/** What works beside the feed without being part of its picture. */
const FeedBackground = memo(function FeedBackground({
  feedVisible,
  isShowingVideos,
  sessionKey,
  isShowingContent,
}: FeedBackgroundProps) {
  // Sound and prompts have an error boundary each, so a render error in one leaves the other and
  // the feed standing. FeedSleep is mounted only while the feed is visible, which ties its effects
  // to visibility.
  return (
    <>
      <UncoverFeedForLinks />
      {feedVisible && <FeedSleep />}
      <ErrorBoundary name="FeedSound">
        <FeedSoundSync feedVisible={isShowingVideos} />
      </ErrorBoundary>
      <FeedAdCoordinator sessionKey={sessionKey} />
      <ErrorBoundary name="FeedPrompts">
        <FeedPrompts isShowingContent={isShowingContent} />
      </ErrorBoundary>
    </>
  );
});

/** Which tab is shown, with the card that was active in each. */
function useFeedTabState(initialTab: string | undefined) {
  // The shown tab is held twice: the store serves readers outside the render, such as tracking,
  // and the React state re-renders the screen. A change has to go through changeTab, or the two
  // drift apart.
  const activeCard = useActiveCardStoreApi();
  // An unknown or absent name falls back to Live, so a bad parameter can't give an undefined
  // index. The initialiser runs at mount only; later requests come through changeTab.
  const [activeTab, setActiveTab] = useState<number>(() => {
    const key = TABS.find((name) => name === initialTab) ?? 'live';
    return FEED_TAB_INDEX[key];
  });
  // Maps a tab's index to the row that was active when the tab was left. Leaving Live at row 7
  // stores 7, and coming back restores it, while a tab that was never left starts at row 0. It is
  // a ref because nothing is drawn from it.
  const lastIndexes = useRef(new Map<number, number>());
  const changeTab = useCallback(
    (tab: number) => {
      // The tab being left comes from the store, so the callback needs no activeTab dependency and
      // keeps its identity. It has to be read before the update below overwrites both fields. If
      // the requested tab is already active, its row is saved and read back, so nothing moves.
      const { activeTab: from, activeIndex } = activeCard.getState();
      lastIndexes.current.set(from, activeIndex);
      // Both fields change in one update: in between, an unrelated row would start playing.
      activeCard.setState({ activeTab: tab, activeIndex: lastIndexes.current.get(tab) ?? 0 });
      setActiveTab(tab);
    },
    [activeCard],
  );
  // Keeps the tab of the first render for the effect that introduces it to the store. With
  // activeTab there instead, the effect would run after every tab change, on top of the update
  // that changeTab has already made.
  const [firstTab] = useState(activeTab);
  useEffect(() => activeCard.getState().setActiveTab(firstTab), [activeCard, firstTab]);
  return { activeTab, changeTab };
}

export function DiscoveryFeedContent({
  recsContext,
  entry,
  place,
}: {
  recsContext: FeedRecommendationsContext;
  entry: FeedEntry;
  place: FeedPlace;
}) {
  const { params } = entry;
  const insets = useSafeAreaInsets();
  // The bottom inset isn't taken, so the screen adds no padding there.
  const { top, left, right } = hostNavigation.isAvailable ? resolveInsets(insets) : insets;
  const { session } = usePlatform();
  const store = useFeedStoreApi();
  const feedVisible = useFeedVisibility();
  const isBehindTheatre = useTheatreSurfaceActive();
  const dualFormatArm = useDualFormatArm();
  useSeedCurrentUserFromPreload(session);

  const tabs = useFeedTabs();
  // A clip wins over a tab name: with clipSlug set, the feed opens on Clips even if the tab
  // parameter says otherwise.
  const { activeTab, changeTab } = useFeedTabState(params?.clipSlug ? 'clips' : params?.tab);
  useFillPlace(place);
  const tabKey = TABS[activeTab] ?? 'live';
  // The pager counts positions in tabs, whereas activeTab is an index into TABS, so the page is
  // looked up by key. If tabs held only Live and Clips, Clips would be page 1 whatever its index
  // in TABS. The result is -1 when the shown tab isn't in tabs.
  const activePage = tabs.findIndex(({ key }) => key === tabKey);
  // While this is true, the fetch effect below returns early and mayLoad is false. It is among
  // that effect's dependencies, so the first fetch starts once it turns false.
  const isDeferred = useDeferFeedColdLoad({
    isLaunchDestination: useFeedLaunchDestination(),
    launchConsumed: useAppLaunchConsumed(),
    feedVisible,
    mountedAfterCover: useFeedMountedAfterCover(),
    hostReportsCover: !hostFeedCover.isStub,
  });
  // Following has no session among those selected below, so hasFollowingSettled stands in for
  // their status wherever the screen asks whether content has arrived.
  const { chrome, stories, location, hasFollowingSettled } = useFeedChromeValue({
    tabKey,
    recsContext,
    mayLoad: !isDeferred,
    changeTab,
  });
  const belowShelf = useBelowShelfStyle(chrome.shelf);
  const theme = useFeedTheme(tabKey === 'following');
  const pageTracking = usePageTracking({
    pageComponentName: FEED_PAGE_NAME,
    destination: 'discovery_feed',
    location,
    isFromDeeplink: entryReferralFromParams(params) !== undefined,
    reportedVisibility: hostVisibility,
  });
  const { latencyRoot } = pageTracking;
  useReportHostPreloadQuery(useApiQuerySink(), usePreloadedFeed());
  const services = useFeedServicesValue({
    latencyRoot,
    location,
    subfeeds: chrome.subfeeds,
    storyPreviews: stories?.previews ?? null,
    recsContext,
    activeTab,
    feedVisible,
    dualFormatArm,
  });
  useDevStamp();
  const staffDebug = useStaffDebugSource(services.tracking);
  // Serves both the tab bar and the pager's settling, so a tap and a swipe end in the same state.
  const openPage = useCallback(
    (page: number) => {
      // A position outside tabs has no key and is ignored.
      const key = tabs[page]?.key;
      if (!key) return;
      // Asking for the tab that is already shown is a retap: its listeners are notified and the
      // tab state stays untouched.
      if (FEED_TAB_INDEX[key] === activeTab) services.tabRetaps.notify(activeTab);
      else changeTab(FEED_TAB_INDEX[key]);
    },
    [tabs, activeTab, changeTab, services],
  );
  // The argument counts only at mount. Afterwards the pager's onProgress writes the position,
  // which the chrome can follow without a React render.
  const progress = useSharedValue(activePage);

  const markHostEntry = usePageMeasurements(pageTracking, {
    activeTab,
    location,
    reporter: services.reporter,
    hasFollowingSettled,
  });
  const links = useFeedLinks({
    params,
    isReturn: entry.isReturn,
    isDeferred,
    openingLink: place.openingLink,
    onTabRequested: changeTab,
    onHostEntry: markHostEntry,
    collapseStoriesShelf: () => chrome.shelf.collapse(),
    // Notifies with the index of Clips directly, without openPage's check that the tab is already
    // shown.
    scrollClipsToTop: () => services.tabRetaps.notify(FEED_TAB_INDEX.clips),
  });

  // Following loads through its own page, so null keeps it out of the fetch effect and the
  // selectors below.
  const storeTab = tabKey === 'following' ? null : tabKey;
  // Runs when the deferral ends and again whenever the shown tab changes, so fetchInitial is also
  // called for a tab that the viewer returns to.
  useEffect(() => {
    if (isDeferred || !storeTab) return;
    // Read with getState instead of selectors, so a new session or a changed subfeed doesn't run
    // the effect again.
    const { activeKeyByTab, sessions, setSubfeed, fetchInitial } = store.getState();
    // The active key keeps the subfeed that was last chosen in the tab; feedKey with the tab alone
    // is the fallback before any choice.
    const key = activeKeyByTab[storeTab] ?? feedKey(storeTab);
    if (sessions[key]) {
      void fetchInitial(key);
    } else {
      // Without a session the tab starts unfiltered, and setSubfeed comes before the fetch of the
      // same plain key.
      setSubfeed(storeTab);
      void fetchInitial(feedKey(storeTab));
    }
  }, [store, storeTab, isDeferred]);

  const shownKey = useFeedSelector(({ activeKeyByTab }) => (storeTab && activeKeyByTab[storeTab]) ?? '');
  const status = useFeedSelector(({ sessions }) => sessions[shownKey]?.initialStatus);
  // Selects a boolean instead of the edges, so the arrival of further cards doesn't re-render the
  // whole screen.
  const hasContent = useFeedSelector(({ sessions }) => !!sessions[shownKey]?.filteredEdges.length);
  useFailedPageRepeats(shownKey, status === 'error');
  const isReady = status === 'ready';
  // Stays true after the first success or error, so moving to a tab that is still loading doesn't
  // turn it back.
  const hasSettled = useMountOnce(isReady || status === 'error');
  // The edgeCount is only 0 or 1: a session with 40 cards gives 1. Loading means not ready here,
  // so it is true together with hasError after a failure.
  useFeedAvailability(
    verticalFeedAvailabilityName(activeTab),
    resolveVerticalFeedAvailability({
      hasError: status === 'error',
      loading: !isReady,
      edgeCount: Number(hasContent),
    }),
  );

  // A page mounts when the viewer first comes near it, and stays mounted.
  const [made, setMade] = useState<ReadonlySet<string>>(() => new Set([tabKey]));
  // The range comes from the pager or from the prewarm. The functional update lets two calls in a
  // row build on each other's result.
  const makePages = useCallback(
    (first: number, last: number) =>
      setMade((before) => {
        // For the range 0 to 1 with only page 1 made, slice(0, 2) yields both and the filter keeps
        // page 0.
        const near = tabs.slice(first, last + 1).filter(({ key }) => !before.has(key));
        // Returning the same set when nothing is new lets React skip the update and keeps the memo
        // of FeedPages intact.
        return near.length === 0 ? before : new Set([...before, ...near.map(({ key }) => key)]);
      }),
    [tabs],
  );
  useAdjacentTabsPrewarm({
    ready: (isReady && hasContent) || hasFollowingSettled,
    // A position in tabs is expected by makePages, so this relies on Following having the same
    // place there as in FEED_TAB_INDEX. Signed-out viewers get no early mount.
    onWarmFollowing() {
      if (session.isLoggedIn) makePages(FEED_TAB_INDEX.following, FEED_TAB_INDEX.following);
    },
  });
  useTheatreCodePreload(hasContent || hasFollowingSettled);
  useHostTheatreWarm({
    hasContent,
    failed: status === 'error',
    fetching: status === 'loading',
    followingMounted: tabKey === 'following' || made.has('following'),
    latencyRoot,
  });
  // Called on each platform, because hooks can't be conditional; the flag tells it whether to act.
  const { chromeRef, contentRef, onLayout } = useAndroidFeedAccessibilityOrder(Platform.OS === 'android');

  // Visibility has a context of its own, so a change reaches its readers without a new services
  // object. SheetHost is inside the providers, so what it renders can read them too.
  return (
    <ThemeProvider theme={theme}>
      <FeedPageviews
        location={location}
        visible={feedVisible}
        latencyRoot={latencyRoot}
        theme={theme.appearance}
        entryReferral={links.referral}
      />
      <LatencyRootProvider root={latencyRoot}>
        <FeedServicesProvider value={services}>
          <ClipProgressProvider>
            <FeedStaffDebugProvider value={staffDebug}>
              <DualFormatArmContext.Provider value={dualFormatArm}>
                <FeedVisibleContext.Provider value={feedVisible}>
                  <SheetHost>
                    <FeedBackground
                      feedVisible={feedVisible}
                      isShowingVideos={feedVisible && tabKey !== 'following'}
                      sessionKey={shownKey}
                      isShowingContent={feedVisible && hasContent}
                    />
                    <View
                      // Else a phone would take the feed out of the window and put it back as `aria-hidden` changes. That ends a
                      // scroll that has begun, and on Android the videos blink.
                      collapsable={false}
                      style={[
                        styles.screen,
                        {
                          backgroundColor: theme.colors.backgroundBody,
                          paddingTop: top,
                          paddingLeft: left,
                          paddingRight: right,
                        },
                      ]}
                      aria-hidden={isBehindTheatre}
                      testID="discovery-feed-screen"
                    >
                      <View style={styles.clipped}>
                        <FeedTopChrome
                          ref={chromeRef}
                          onLayout={onLayout}
                          shelf={chrome.shelf}
                          stories={stories}
                          storiesLocation={location}
                          isSettled={hasSettled || hasFollowingSettled}
                          tabs={tabs}
                          activeIndex={activePage}
                          onChange={openPage}
                          progress={session.isLoggedIn ? progress : undefined}
                        />
                        <Animated.View ref={contentRef} style={[styles.screen, belowShelf]}>
                          <FeedChromeContext.Provider value={chrome}>
                            <FeedLinksContext.Provider value={links}>
                              <FeedPages
                                tabs={tabs}
                                activePage={activePage}
                                made={made}
                                progress={progress}
                                onPageSettled={openPage}
                                onVisiblePagesChange={makePages}
                              />
                            </FeedLinksContext.Provider>
                          </FeedChromeContext.Provider>
                        </Animated.View>
                      </View>
                      <PemmaroWatermark />
                    </View>
                  </SheetHost>
                </FeedVisibleContext.Provider>
              </DualFormatArmContext.Provider>
            </FeedStaffDebugProvider>
          </ClipProgressProvider>
        </FeedServicesProvider>
      </LatencyRootProvider>
    </ThemeProvider>
  );
}

/**
 * The clipped view lies inside the padded screen, so chrome and pages are cut off at the insets
 * instead of being drawn over them.
 */
const styles = StyleSheet.create({ screen: { flex: 1 }, clipped: { flex: 1, overflow: 'hidden' } });
