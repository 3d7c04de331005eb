/*
 * Wraps its children in a sideways scroller and keeps a given item in the middle. The row and its
 * content are measured separately, and the effect scrolls once both sizes are known, then again
 * whenever a size or the item's middle changes.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet } from 'react-native';
import { useReduceMotion } from '#app/platform';
import { offsetOfLeft } from '../hooks/scroll-distance';

interface ScrollingRowProps {
  /** The place of the item to keep in the middle. */
  centerOn?: { x: number; width: number };
  children: ReactNode;
}

/** A row that scrolls sideways when it is wider than its parent. */
export function ScrollingRow({ centerOn, children }: ScrollingRowProps) {
  const scrollView = useRef<ScrollViewInstance>(null);
  const reduceMotion = useReduceMotion();
  const [width, setWidth] = useState(0);
  const [contentWidth, setContentWidth] = useState(0);
  // A plain number, so a new `centerOn` object for the same place doesn't scroll the row again.
  const center = centerOn && centerOn.x + centerOn.width / 2;

  useEffect(() => {
    // A width of 0 means not measured yet, and a target worked out from it would be wrong.
    if (center === undefined || width === 0 || contentWidth === 0) return;
    // An item centred at 500 in a row 300 wide puts the left edge at 350. The second argument is
    // the furthest that the row can scroll.
    const x = offsetOfLeft(center - width / 2, contentWidth - width);
    scrollView.current?.scrollTo({ x, animated: !reduceMotion });
  }, [center, width, contentWidth, reduceMotion]);

  return (
    <ScrollView
      ref={scrollView}
      horizontal
      nestedScrollEnabled
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      scrollsToTop={false}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onContentSizeChange={setContentWidth}
      style={styles.row}
      contentContainerStyle={styles.content}
    >
      {children}
    </ScrollView>
  );
}

/**
 * The row doesn't grow along its parent, while content narrower than the row stretches to fill it.
 */
const styles = StyleSheet.create({ row: { flexGrow: 0 }, content: { flexGrow: 1 } });
