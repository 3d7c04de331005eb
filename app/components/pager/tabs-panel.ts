import { createContext, useContext, useLayoutEffect, useMemo, useRef } from 'react';
import {
  Animated,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
  type ViewStyle,
} from 'react-native';
import { useIsInFront, useLatestRef } from '#app/platform';
import type { HeaderCollapse } from './header-collapse';
import type { PanelScrollView } from './panel-scrollers';

const SCROLL_EVENT_THROTTLE_MS = 16;

type ScrollListener = (event: NativeSyntheticEvent<NativeScrollEvent>) => void;

export interface TabsHeaderContextValue {
  collapse: HeaderCollapse;
  insetTop: number;
  /** The header's height, by which the inset shrinks when it has collapsed. */
  distance: number;
  /** The content height at which a panel can scroll the whole header away. */
  minContentHeight: number;
}

const TabsHeaderContext = createContext<TabsHeaderContextValue | null>(null);
const TabsPanelIndexContext = createContext(-1);

export const TabsHeaderProvider = TabsHeaderContext.Provider;
export const TabsPanelIndexProvider = TabsPanelIndexContext.Provider;

export interface TabsPanelScrollProps {
  ref(view: unknown): void;
  onScroll: ScrollListener;
  scrollEventThrottle: number;
  /** Only the active panel takes a tap on an iPhone's clock. */
  scrollsToTop: boolean;
  /** Renders the header where that tap has moved it. */
  onScrollToTop?(): void;
  /** Starts the content below the pinned block. Combine it with the panel's own style; don't replace it. */
  contentContainerStyle?: ViewStyle;
  /** Keeps what the keyboard focuses clear of the pinned block. */
  style?: ViewStyle;
  /** The position of the spinner, for the panel's `PullToRefresh`. */
  progressViewOffset?: number;
}

/** How much of a panel's top the expanded header and the tabs cover; 0 outside a frame. */
export const useTabsPanelInsetTop = (): number => useContext(TabsHeaderContext)?.insetTop ?? 0;

/** How much of a panel's top stays covered once the header has collapsed. */
export function useTabsPanelCollapsedInsetTop(): number {
  const header = useContext(TabsHeaderContext);
  return header ? header.insetTop - header.distance : 0;
}

/** Scrolls the calling panel back to its top whenever `key` changes, as a list should under a new filter. */
export function useRewindTabsPanel(key: unknown): void {
  const collapse = useContext(TabsHeaderContext)?.collapse;
  const index = useContext(TabsPanelIndexContext);
  const lastKey = useRef(key);
  useLayoutEffect(() => {
    if (lastKey.current !== key) collapse?.rewind(index);
    lastKey.current = key;
  }, [collapse, index, key]);
}

/** Keeps the calling panel at its place when a turned phone changes how many items its rows have. */
export function useRegroupTabsPanel(columns: number): void {
  const collapse = useContext(TabsHeaderContext)?.collapse;
  const index = useContext(TabsPanelIndexContext);
  const lastColumns = useRef(columns);
  useLayoutEffect(() => {
    if (lastColumns.current !== columns) collapse?.regroup(index, lastColumns.current / columns);
    lastColumns.current = columns;
  }, [collapse, index, columns]);
}

/**
 * The props that tie a panel's one scroll view to the collapsing header. Spread them on React Native's
 * `Animated.ScrollView` or `Animated.FlatList`: on a phone `onScroll` is a native event, which other views can't call.
 */
export function useTabsPanelScroll(listener?: ScrollListener): TabsPanelScrollProps {
  const { collapse, insetTop, minContentHeight } = useContext(TabsHeaderContext) ?? {};
  const pinnedHeight = useTabsPanelCollapsedInsetTop();
  const index = useContext(TabsPanelIndexContext);
  const latestListener = useLatestRef(listener);
  const isInFront = useIsInFront();

  const wiring = useMemo(() => {
    const report: ScrollListener = (event) => {
      collapse?.reportScroll(index, event.nativeEvent.contentOffset.y);
      latestListener.current?.(event);
    };
    return {
      ref: (view: unknown) => collapse?.attach(index, view as PanelScrollView | null),
      onScroll: collapse
        ? Animated.event([{ nativeEvent: { contentOffset: { y: collapse.scrollValueOf(index) } } }], {
            useNativeDriver: Platform.OS !== 'web',
            listener: report,
          })
        : report,
    };
  }, [collapse, index, latestListener]);

  return useMemo(
    () => ({
      ...wiring,
      scrollEventThrottle: SCROLL_EVENT_THROTTLE_MS,
      scrollsToTop: isInFront,
      onScrollToTop: collapse?.tellRest,
      contentContainerStyle: { paddingTop: insetTop, minHeight: minContentHeight },
      ...(Platform.OS === 'web' && { style: { scrollPaddingTop: pinnedHeight } as ViewStyle }),
      progressViewOffset: insetTop,
    }),
    [wiring, collapse, isInFront, insetTop, minContentHeight, pinnedHeight],
  );
}
