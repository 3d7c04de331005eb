/*
 * Turns the store's visible events into positioned slots and renders each as a pill or a ring
 * inside a horizontal scroll view. Slots that have just left the row are rendered beside the
 * current ones until their item reports `onExited`. Slot identity drives all of this: a new
 * `slots` array is what starts exits and marks later items as entering. The widths of the slots
 * also feed the scroll position, which follows the pill.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { type LayoutChangeEvent, ScrollView, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { useShallow } from 'zustand/react/shallow';
import {
  selectFeatured,
  selectVisibleEvents,
  useEventsBar,
  useEventsBarSelector,
} from '#app/community/events-bar';
import { offsetOfLeft, useAnimationEngine } from '#app/components';
import { isRightToLeft, useReduceMotion } from '#app/platform';
import { BuiltInStripItem, LibraryStripItem, StillStripItem } from './items';
import { PILL_HEIGHT, STRIP_MARGIN } from './metrics';
import { FeaturedEventPill } from './pill';
import { CollapsedEventRing } from './ring';
import { buildSlots, type StripSlot, useDepartingSlots } from './slots';

const INSET = 16;

/**
 * Keyed by animation engine. Reduced motion picks 'none' here too, whatever the engine is.
 */
const ITEMS = { none: StillStripItem, 'built-in': BuiltInStripItem, 'ui-thread': LibraryStripItem };

/**
 * A missing slot ends at 0, so a row without a pill asks for the scroll position at its start.
 */
const endOf = (slot: StripSlot | undefined) => (slot ? slot.x + slot.width : 0);

/** The current community events in a row: the featured one as a pill, the others as rings. */
export function EventsBarStrip() {
  const { selectEvent } = useEventsBar();
  const events = useEventsBarSelector(selectVisibleEvents);
  // The shallow comparison keeps the earlier object while its fields are equal. Without a stable
  // `featured`, `slots` could be a new array on each render, and `useDepartingSlots` sets state
  // whenever that array changes.
  const featured = useEventsBarSelector(useShallow(selectFeatured));
  const engine = useAnimationEngine();
  // The hook stands left of `&&` so that it runs on each render. On the right, an engine of 'none'
  // would skip it and break React's order of hooks.
  const animate = !useReduceMotion() && engine !== 'none';
  const slots = useMemo(() => buildSlots(events, featured), [events, featured]);
  // State keeps the array of the first render, so `enters` is false for the items the strip opens
  // with and true once the row has changed.
  const [firstSlots] = useState(slots);
  const { departing, onExited } = useDepartingSlots(slots, animate);
  // Keys stay unique, because a slot departs only when its key is gone from `slots`. An event that
  // becomes featured is in both lists for a while, as a departing `ring-` item and a present
  // `pill-` item.
  const all = [...departing, ...slots];
  // Departing slots count, so the row doesn't shrink under an item that is still leaving. The 0
  // covers an empty list, where `Math.max()` alone gives -Infinity.
  const rowWidth = Math.max(0, ...all.map(endOf));
  const scroller = usePillInView(endOf(slots.find(({ kind }) => kind === 'pill')), rowWidth, animate);

  if (all.length === 0) return null;
  const Item = ITEMS[animate ? engine : 'none'];
  return (
    <ScrollView
      {...scroller}
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      alwaysBounceHorizontal={false}
      style={styles.strip}
      contentContainerStyle={styles.content}
      testID="events-bar-strip"
    >
      <View style={{ width: rowWidth, height: PILL_HEIGHT }}>
        {all.map((slot) => (
          <Item
            key={slot.key}
            slot={slot}
            present={slots.includes(slot)}
            enters={slots !== firstSlots}
            onExited={onExited}
          >
            {slot.kind === 'pill' ? (
              <FeaturedEventPill
                event={slot.event}
                phase={slot.phase}
                engine={engine}
                animate={animate}
                onPress={selectEvent}
              />
            ) : (
              <CollapsedEventRing event={slot.event} engine={engine} onPress={selectEvent} />
            )}
          </Item>
        ))}
      </View>
    </ScrollView>
  );
}

/** Props for the strip's scroll view. When the row overflows, each move of the pill scrolls it into view. */
function usePillInView(pillEnd: number, rowWidth: number, animated: boolean) {
  const ref = useRef<ScrollViewInstance>(null);
  const [viewport, setViewport] = useState(0);
  // The viewport is 0 until the first layout, and nothing scrolls before then. After it, a row of
  // 500 in a viewport of 400 overflows by 500 + 32 - 400 = 132.
  const overflow = viewport > 0 ? Math.max(0, rowWidth + 2 * INSET - viewport) : 0;
  // Puts the pill's end one inset before the viewport's end. With that overflow of 132, a pill
  // ending at 450 gives 132 - 50 = 82, and one ending at 300 gives 0.
  const fromStart = Math.max(0, overflow - (rowWidth - pillEnd));
  // In a right-to-left layout the start is on the right, so the same 82 is turned round to 132 -
  // 82 = 50 from the left.
  const x = offsetOfLeft(isRightToLeft() ? overflow - fromStart : fromStart, overflow);
  // Runs when the target changes, not on each render, so a row the viewer has scrolled by hand
  // stays put until then.
  useEffect(() => ref.current?.scrollTo({ x, animated }), [x, animated]);
  const onLayout = (event: LayoutChangeEvent) => setViewport(event.nativeEvent.layout.width);
  return { ref, onLayout };
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0, marginVertical: STRIP_MARGIN },
  content: { paddingHorizontal: INSET },
});
