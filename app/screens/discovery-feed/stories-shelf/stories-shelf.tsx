/*
 * Renders the shelf's entries as a horizontal row and reports their taps and their appearance on
 * screen. The same entries produce the items and the rectangles given to the impression tracker,
 * so both must agree on order and spacing. One scroll handler serves two readers: it stores the
 * offset that the items' morph uses, and passes the event on to the tracker.
 */
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  View,
} from 'react-native';
import { type SharedValue, useSharedValue } from 'react-native-reanimated';
import {
  CoreText,
  DoubleTapShield,
  defineMessages,
  distanceFromStart,
  useOnScreenImpression,
} from '#app/components';
import { useTrack } from '#app/platform';
import { NestedHorizontalScrollGuard } from '../card-kit';
import { AVATAR_STACK_STEP, COLLAPSED_ICON_COUNT, itemDriftX, RING_SIZE } from './morph';
import { useReExpandRearm } from './re-expand';
import { StoriesShelfPlaceholder, StoryItem } from './story-item';
import { trackStoryClick, trackStoryImpression } from './tracking';
import { useShelfEntries } from './use-shelf-entries';
import type { Stories } from './use-stories';

const messages = defineMessages({
  empty: { id: 'Stories.empty', defaultMessage: 'Stories of the channels you follow show up here.' },
});

const TEST_ID = 'stories-shelf';
/**
 * Used by the row's style and by the impression rectangles, which would be off if only one of them
 * changed.
 */
const ROW_PADDING = 8;
/** A scroll view clips, so it reaches this far under the tabs, where the avatars collapse. */
const OVERHANG = 44;

/**
 * Appears once loading has ended without creators, next to the viewer's own item if there is one.
 */
function StoriesEmptyState() {
  return (
    <View style={styles.empty} testID={`${TEST_ID}-empty`}>
      <CoreText color="alt">{useIntl().formatMessage(messages.empty)}</CoreText>
    </View>
  );
}

interface StoriesShelfProps {
  stories: Stories;
  /** The page under which the items' events are reported. */
  storiesLocation: string;
  /**
   * Moves the avatars without a render, while shelfExpanded is plain state that switches the
   * impressions on and off.
   */
  shelfProgress: SharedValue<number>;
  shelfExpanded: boolean;
  driftX: number;
  translateY: number;
}

/** The row of story avatars above the tabs. */
export function StoriesShelf({
  stories,
  storiesLocation,
  shelfProgress,
  shelfExpanded,
  driftX,
  translateY,
}: StoriesShelfProps) {
  const track = useTrack();
  const entries = useShelfEntries(stories);
  const impressions = useOnScreenImpression({
    axis: 'x',
    onImpression(key) {
      // The tracker knows only keys, so the tracked data is looked up here, and a key whose entry
      // has gone reports nothing.
      const entry = entries.find((other) => other.key === key);
      if (entry) trackStoryImpression(track, entry.tracked, storiesLocation);
    },
  });
  // Each opening of the shelf reports its items again.
  useReExpandRearm(shelfExpanded, () => {
    for (const { key } of entries) impressions.unregister(key, { forgetFired: true });
  });
  useEffect(() => {
    // A collapsed shelf registers no rectangles, so its stacked avatars don't count as displayed.
    if (!shelfExpanded) return;
    entries.forEach(({ key }, index) => {
      // Positions are computed, not measured: the item at index 2 starts two steps after the
      // padding. This holds only while an item is as wide as its ring and the row's gap is the
      // step less the ring size.
      impressions.registerRect(key, ROW_PADDING + index * AVATAR_STACK_STEP, RING_SIZE);
    });
    // Also runs when the entries change while the shelf is open. It leaves forgetFired out,
    // because a mere change of entries is no new opening.
    return () => {
      for (const { key } of entries) impressions.unregister(key);
    };
  }, [shelfExpanded, entries, impressions]);

  const scrollX = useSharedValue(0);
  const onScroll = (event: NativeSyntheticEvent<NativeScrollEvent>) => {
    // This handler replaces the one spread from containerProps, so it must hand the event on, or
    // the tracker would miss the scrolling.
    scrollX.set(distanceFromStart(event.nativeEvent));
    impressions.containerProps.onScroll(event);
  };

  // The viewer's own item comes on top of the creators: one entry with myStory means no creators,
  // one entry without it means one creator.
  const hasCreators = entries.length > (stories.myStory ? 1 : 0);
  return (
    <NestedHorizontalScrollGuard style={styles.guard}>
      <ScrollView
        {...impressions.containerProps}
        horizontal
        nestedScrollEnabled
        onScroll={onScroll}
        scrollEventThrottle={16}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.row}
        testID={TEST_ID}
      >
        {entries.map(({ key, look, tracked, open }, index) => (
          <StoryItem
            {...look}
            key={key}
            onPress={() => {
              trackStoryClick(track, tracked, storiesLocation, 'card');
              open();
            }}
            shelfProgress={shelfProgress}
            driftX={itemDriftX(index, COLLAPSED_ICON_COUNT - 1, driftX, AVATAR_STACK_STEP)}
            translateY={translateY}
            scrollX={scrollX}
          />
        ))}
        {!hasCreators &&
          (stories.loading ? <StoriesShelfPlaceholder testID={TEST_ID} /> : <StoriesEmptyState />)}
        {/* Those whose stories were seen move to the end, soon after the viewer has come back from them. */}
        <DoubleTapShield content={entries.map(({ key }) => key).join()} />
      </ScrollView>
    </NestedHorizontalScrollGuard>
  );
}

/**
 * The guard's negative margin takes back the row's bottom padding, so the overhang adds no height
 * to the layout. Both must use the same constant.
 */
const styles = StyleSheet.create({
  guard: { marginBottom: -OVERHANG },
  row: { gap: AVATAR_STACK_STEP - RING_SIZE, padding: ROW_PADDING, paddingBottom: OVERHANG },
  empty: { width: 240, minHeight: RING_SIZE, justifyContent: 'center', paddingStart: ROW_PADDING },
});
