import { memo, type Ref, type RefObject, useCallback, useEffect, useRef, useState } from 'react';
import { type HostInstance, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useStore } from 'zustand';
import { moveScreenReaderTo } from '#app/components';
import { whenIdle } from '#app/platform';
import { ErrorBoundary } from '#app/telemetry';
import {
  CollapsedStoriesIcons,
  collapsedIconsMorphTranslateY,
  SHELF_DRIFT_INSET,
  type Stories,
  StoriesShelf,
  type StoriesShelfController,
  shelfMorphTranslateY,
} from '../stories-shelf';
import { FeedTabsRow, type FeedTabsRowProps } from './tabs-row';

/** A busy phone mounts the folded shelf after this time. */
const SHELF_LIMIT_MS = 200;

/** The animated style of everything that the stories shelf pushes down. A transform, so nothing is laid out again. */
export function useBelowShelfStyle({ store, shelfProgress }: StoriesShelfController) {
  const shelfHeight = useStore(store, (state) => state.shelfHeight);
  return useAnimatedStyle(() => ({ transform: [{ translateY: shelfProgress.get() * shelfHeight }] }));
}

/** Props that take a part from touches, the keyboard and screen readers while it is hidden. */
const hiddenIf = (isHidden: boolean) =>
  ({ 'aria-hidden': isHidden, inert: isHidden, pointerEvents: isHidden ? 'none' : 'box-none' }) as const;

interface StoriesProps {
  shelf: StoriesShelfController;
  stories: Stories;
  /** How far the shelf's fourth avatar is from the collapsed stack. */
  driftX: number;
}

interface ExpandedStoriesProps extends StoriesProps {
  location: string;
  /** Whether the viewer has pressed the collapsed stack, which disappears with its focus. */
  wantsFocus: RefObject<boolean>;
}

function ExpandedStories({ shelf, stories, driftX, wantsFocus, location }: ExpandedStoriesProps) {
  const { shelfProgress, store, setShelfHeight } = shelf;
  const shelfHeight = useStore(store, (state) => state.shelfHeight);
  const shelfExpanded = useStore(store, (state) => state.shelfExpanded);
  const view = useRef<HostInstance>(null);
  useEffect(() => {
    if (shelfExpanded && wantsFocus.current && view.current) moveScreenReaderTo(view.current);
    wantsFocus.current = false;
  }, [shelfExpanded, wantsFocus]);
  const reveal = useAnimatedStyle(() => ({
    opacity: Math.min(1, shelfProgress.get() * 2),
    transform: [{ translateY: (shelfProgress.get() - 1) * shelfHeight }],
  }));
  return (
    <Animated.View
      {...hiddenIf(!shelfExpanded)}
      ref={view}
      tabIndex={-1}
      style={[styles.shelf, reveal]}
      onLayout={({ nativeEvent }) => setShelfHeight(nativeEvent.layout.height)}
    >
      <ErrorBoundary name="FeedStoriesShelf" level="error">
        <StoriesShelf
          stories={stories}
          storiesLocation={location}
          shelfProgress={shelfProgress}
          shelfExpanded={shelfExpanded}
          driftX={driftX}
          translateY={shelfMorphTranslateY(shelfHeight)}
        />
      </ErrorBoundary>
    </Animated.View>
  );
}

const CollapsedStories = memo(function CollapsedStories({
  shelf,
  stories,
  driftX,
  hasShelf,
  onExpand,
}: StoriesProps & { hasShelf: boolean; onExpand(): void }) {
  const { shelfProgress, store } = shelf;
  const shelfHeight = useStore(store, (state) => state.shelfHeight);
  const shelfExpanded = useStore(store, (state) => state.shelfExpanded);
  const fade = useAnimatedStyle(() => ({ opacity: Math.max(0, 1 - shelfProgress.get() * 2) }));
  return (
    <Animated.View {...hiddenIf(shelfExpanded)} style={[styles.stack, fade]} testID="collapsed-stories">
      <CollapsedStoriesIcons
        stories={hasShelf ? stories.previews : []}
        isLoading={!hasShelf || stories.loading}
        onExpand={onExpand}
        shelfProgress={shelfProgress}
        morphDriftX={driftX}
        morphTranslateY={collapsedIconsMorphTranslateY(shelfHeight)}
        myStoryOffset={stories.myStory ? 1 : 0}
      />
    </Animated.View>
  );
});

interface FeedTopChromeProps extends FeedTabsRowProps {
  ref: Ref<HostInstance>;
  onLayout(): void;
  shelf: StoriesShelfController;
  /** Null for a viewer who gets no shelf. */
  stories: Stories | null;
  storiesLocation: string;
  /** Whether the feed's first page has settled. The shelf mounts after its cards, or when the viewer opens it. */
  isSettled: boolean;
}

/** The tabs row, with the stories shelf folded up above it. */
export const FeedTopChrome = memo(function FeedTopChrome({
  ref,
  onLayout,
  shelf,
  stories,
  storiesLocation,
  isSettled,
  ...tabs
}: FeedTopChromeProps) {
  // Usually as wide as the window, so that its layout renders nothing again.
  const [width, setWidth] = useState(useWindowDimensions().width);
  const [hasShelf, setHasShelf] = useState(false);
  useEffect(() => {
    if (isSettled) return whenIdle(() => setHasShelf(true), SHELF_LIMIT_MS);
  }, [isSettled]);
  const belowShelf = useBelowShelfStyle(shelf);
  const wantsFocus = useRef(false);
  const expandShelf = useCallback(() => {
    wantsFocus.current = true;
    setHasShelf(true);
    shelf.expand();
  }, [shelf]);
  const shared = stories && { shelf, stories, driftX: width - SHELF_DRIFT_INSET };
  return (
    <View
      ref={ref}
      pointerEvents="box-none"
      onLayout={({ nativeEvent }) => {
        setWidth(nativeEvent.layout.width);
        onLayout();
      }}
    >
      {shared && hasShelf && (
        <ExpandedStories {...shared} location={storiesLocation} wantsFocus={wantsFocus} />
      )}
      <Animated.View style={[styles.row, belowShelf]}>
        <View style={styles.tabs}>
          <FeedTabsRow {...tabs} />
        </View>
        {shared && <CollapsedStories {...shared} hasShelf={hasShelf} onExpand={expandShelf} />}
      </Animated.View>
    </View>
  );
});

const styles = StyleSheet.create({
  shelf: { position: 'absolute', top: 0, left: 0, right: 0 },
  row: { flexDirection: 'row', alignItems: 'center' },
  tabs: { flex: 1 },
  stack: { marginEnd: 17 },
});
