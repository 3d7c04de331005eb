/*
 * Assembles the one object through which cards track, report, navigate and open streams. Its
 * callbacks read changing values from refs or from the stores when they are called, which lets
 * them keep their identity across renders. Opening a channel first marks the viewer as leaving,
 * and the tracking facts carry that mark until the feed is visible again. Interactions collect in
 * a reporter that lives as long as the feed and is flushed at unmount.
 */
import { useApolloClient } from '@apollo/client/react';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { useAppNavigation } from '#app/navigation';
import { createListeners, useLatestRef, usePlatform } from '#app/platform';
import { type DualFormatArm, usePlayerTrackingStoreContextOrNull } from '#app/player';
import { useAuthOptional } from '#app/session';
import {
  type RootLatencyTracker,
  useFlushAnalyticsOnBackground,
  useReportErrorToSentryAndKavel,
} from '#app/telemetry';
import { prefetchTheatreChannel, setPendingFeedAttribution } from '#app/theatre-session/entry';
import type { FeedServices } from '../context';
import { useActiveCardStoreApi } from '../focus';
import { useWatchStreakIndicatorStoreHandle } from '../indicators';
import {
  clipsFeedDiscoverySurface,
  FEED_TAB_INDEX,
  type FeedRecommendationsContext,
  getFilteredFeedLocation,
} from '../model';
import { type NavigationKind, useFeedNavigation, useFeedNavOrigin } from '../navigation';
import { warmTheatre } from '../preload';
import { sessionId, sessionOfTab, useFeedStoreApi } from '../store';
import type { StoryPreview } from '../stories-shelf';
import { subfeedContextOf } from '../subfeeds';
import {
  createFeedInteractionReporter,
  useFeedItemTracking,
  useFreeScrollCwt,
  useSwipeCwt,
} from '../tracking';
import type { FeedChrome } from './chrome-context';
import { useTeardownReason } from './use-feed-visible';
import { useFollowMemory } from './use-follow-memory';
import { useIndicatorTracking } from './use-indicator-tracking';

/** The services that the feed gives its cards. The object is stable, so it causes no re-renders. */
export function useFeedServicesValue({
  recsContext,
  activeTab,
  feedVisible,
  dualFormatArm,
  location,
  subfeeds,
  storyPreviews,
  latencyRoot,
}: {
  recsContext: FeedRecommendationsContext;
  activeTab: number;
  feedVisible: boolean;
  dualFormatArm: DualFormatArm;
  latencyRoot: RootLatencyTracker;
  /** Where the viewer is, as page views name it. */
  location: string;
  subfeeds: FeedChrome['subfeeds'];
  storyPreviews: readonly StoryPreview[] | null;
}): FeedServices {
  const client = useApolloClient();
  const platform = usePlatform();
  const reportError = useReportErrorToSentryAndKavel();
  const store = useFeedStoreApi();
  const activeCard = useActiveCardStoreApi();
  const playerTracking = usePlayerTrackingStoreContextOrNull();
  // Holds what may change after mount, such as the login state, for callbacks that are created
  // once.
  const latest = useLatestRef({ platform, recsContext, auth: useAuthOptional() });

  // One reporter for each mount, since a new one would leave queued interactions behind. The
  // client, logger and reportError are those of the first render; the rest is looked up at each
  // call.
  const [reporter] = useState(() =>
    createFeedInteractionReporter({
      client,
      // Takes the tab from the store at the time of the call, and gives no feed when that tab has
      // no session. The location includes the subfeed filter, so the same tab can report different
      // locations.
      getFeed() {
        const session = sessionOfTab(store, activeCard.getState().activeTab);
        return (
          session && {
            feedLocation: getFilteredFeedLocation(session.feedLocation, session.subfeedFilter),
            sessionID: sessionId(session),
          }
        );
      },
      getContext: () => latest.current.recsContext,
      getToken: () => latest.current.auth?.getToken(),
      isLoggedIn: () => latest.current.platform.session.isLoggedIn,
      track: (event, properties) => latest.current.platform.analytics.track(event, properties),
      logger: platform.logger,
      reportError,
    }),
  );
  useFlushAnalyticsOnBackground(useCallback(() => reporter, [reporter]));
  // Sends what is left when the feed unmounts. The result is dropped with void, because a cleanup
  // can't wait for it.
  useEffect(() => () => void reporter.flush(), [reporter]);

  // Lets tracking tell a departure to a channel from other ways of hiding the feed. A ref is seen
  // at once by the next reader, whereas state would wait for a render.
  const isLeavingForChannel = useRef(false);
  useEffect(() => {
    // Cleared on return and not on hiding, as the mark is needed just when the feed goes out of
    // view.
    if (feedVisible) isLeavingForChannel.current = false;
  }, [feedVisible]);

  const session = sessionOfTab(store, activeTab);
  const indicatorTracking = useIndicatorTracking();
  const tracking = useFeedItemTracking(
    () => {
      // The facts are gathered anew whenever tracking asks. The tab comes from the store and not
      // from the activeTab argument, which lags until React renders, so the tab and the row always
      // belong together.
      const { activeIndex, activeTab: tab } = activeCard.getState();
      const shown = sessionOfTab(store, tab);
      return {
        ...indicatorTracking,
        track: platform.analytics.track,
        getPage: platform.analytics.getPage,
        reporter,
        session: shown,
        feedSessionId: shown?.backendSessionID,
        subfeedContext:
          shown &&
          subfeedContextOf(
            subfeeds[tab === FEED_TAB_INDEX.clips ? 'clips' : 'live'].chips,
            shown.subfeedFilter,
          ),
        freeScroll: tab === FEED_TAB_INDEX.live,
        isFollowingTab: tab === FEED_TAB_INDEX.following,
        activeIndex,
        feedVisible,
        isLeavingForChannel: isLeavingForChannel.current,
        feedFocusId: store.getState().feedFocusId,
        dualFormatArm,
        playerTracking,
        clipDiscoverySurface: clipsFeedDiscoverySurface(
          shown?.subfeedFilter,
          shown?.referralDiscoverySurface,
        ),
        handOverAttribution: setPendingFeedAttribution,
      };
    },
    activeCard,
    { feedKey: session?.key, feedSessionId: session?.backendSessionID, feedVisible },
  );

  const streaks = useWatchStreakIndicatorStoreHandle();
  // The unsubscribe function that subscribe returns becomes the effect's cleanup.
  useEffect(() => streaks.subscribe(tracking.onWatchStreaksChange), [streaks, tracking]);

  // Passing refs to the navigation hooks means that a new tab, location or set of previews doesn't
  // have to rebuild the navigation.
  const tabIndexRef = useLatestRef(activeTab);
  const locationRef = useLatestRef(location);
  const storyPreviewsRef = useLatestRef(storyPreviews);
  const getOrigin = useFeedNavOrigin(tabIndexRef, locationRef);
  const reportFeedNavigation = useCallback(
    (kind?: NavigationKind) => {
      // Set before the report, so facts gathered during it already say that the viewer is leaving.
      isLeavingForChannel.current = true;
      tracking.reportFeedNavigation(kind);
    },
    [tracking],
  );
  const navigation = useFeedNavigation(useAppNavigation(), reportFeedNavigation, storyPreviewsRef, getOrigin);

  // The order matters: activate the card, report the click, warm the theatre, then navigate.
  const openStream = useCallback<FeedServices['openStream']>(
    (content, rowIndex) => {
      const { broadcaster, isDualFormat, width, height, isEncrypted } = content;
      // Without a login there is no channel to open, so the tap changes nothing and isn't
      // reported.
      if (!broadcaster?.login) return;
      // Navigation events describe the active card, so activate this one first.
      activeCard.getState().setActiveIndex(rowIndex);
      tracking.trackItemClick('tap_to_enter', { itemPosition: rowIndex });
      // Starts before the navigation, so the warming overlaps with the transition.
      warmTheatre(content, latest.current.platform);
      const facts = { channelId: broadcaster.id, isDualFormat, width, height, isEncrypted };
      // The host's theatre has a GraphQL client of its own, and can't use what this one requests.
      if (navigation.openChannel(broadcaster.login, 'livestream', facts)) return;
      prefetchTheatreChannel(client, broadcaster.login);
    },
    [activeCard, client, tracking, navigation, latest],
  );

  // Reports no interaction: those describe the active card, which isn't this channel's.
  const markLeaving = useCallback(() => {
    isLeavingForChannel.current = true;
  }, []);
  // A second navigation whose callback only marks the departure. It shares getOrigin with the
  // first, so both name the same origin.
  const { openChannel } = useFeedNavigation(useAppNavigation(), markLeaving, null, getOrigin);
  const openLiveChannel = useCallback<FeedServices['openLiveChannel']>(
    (login, facts) => openChannel(login, 'livestream', facts),
    [openChannel],
  );

  // Reads the ref when called, so a handler that was kept from an earlier render still gets the
  // current location.
  const getLocation = useCallback(() => locationRef.current, [locationRef]);
  const getTeardownReason = useTeardownReason();
  const waits = useFreeScrollCwt(latencyRoot, feedVisible);
  const swipeWaits = useSwipeCwt(latencyRoot, feedVisible);
  const follows = useFollowMemory(feedVisible, store);
  // Listeners receive a tab index. Created once, because a new set would lose the subscriptions of
  // lists that are already mounted.
  const [tabRetaps] = useState(() => createListeners<[number]>());
  // The object changes only when one of its members does. A new service has to go in both the
  // object and the dependencies, or readers could keep an outdated one.
  return useMemo(
    () => ({
      tracking,
      reporter,
      navigation,
      openStream,
      openLiveChannel,
      getLocation,
      getTeardownReason,
      waits,
      swipeWaits,
      follows,
      tabRetaps,
    }),
    [
      tracking,
      reporter,
      navigation,
      openStream,
      openLiveChannel,
      getLocation,
      getTeardownReason,
      waits,
      swipeWaits,
      follows,
      tabRetaps,
    ],
  );
}
