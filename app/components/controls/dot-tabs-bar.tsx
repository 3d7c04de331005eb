/*
 * Draws one pressable dot for each page and highlights the current one. It keeps no state: a press
 * only hands the dot's index to the caller, and the highlight moves once the caller passes a new
 * `currentIndex`. The sizes at the top feed both the styles and the touch area, so they have to
 * change together.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { hitSlopFor } from '../core/minimum-hit-area';
import { createThemeStyles, spacing, useTheme } from '../theme';

const DOT_SIZE = 10;
/**
 * The dot plus the padding above and below it, so it has to match the `paddingVertical` of
 * `button`.
 */
const BUTTON_HEIGHT = DOT_SIZE + 2 * spacing.s0050;
/** The least width that a finger can hit. */
const BUTTON_WIDTH = 24;
/**
 * The sides stay at 0 because the buttons touch each other: slop there would reach into the
 * neighbouring dot.
 */
const HIT_SLOP = hitSlopFor(BUTTON_WIDTH, BUTTON_HEIGHT, { left: 0, right: 0 });

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    bar: {
      flexDirection: 'row',
      alignSelf: 'center',
      justifyContent: 'center',
      minHeight: BUTTON_HEIGHT,
      paddingHorizontal: spacing.s0025,
      borderRadius: radii.rounded,
      backgroundColor: colors.backgroundAlt,
    },
    button: { width: BUTTON_WIDTH, alignItems: 'center', paddingVertical: spacing.s0050 },
    dot: {
      width: DOT_SIZE,
      height: DOT_SIZE,
      borderRadius: DOT_SIZE / 2,
      backgroundColor: colors.backgroundBody,
    },
    currentDot: { backgroundColor: colors.fillBrand },
  }),
);

export interface DotTabsBarProps {
  length: number;
  /**
   * Counts from 0. A value outside the row highlights no dot.
   */
  currentIndex: number;
  /**
   * Without it the dots still show, and a press does nothing.
   */
  onDotTabClicked?(index: number): void;
  dotAccessibilityLabel?(index: number): string;
  testID?: string;
}

/** A row of page dots, each a button. */
export function DotTabsBar({
  length,
  currentIndex,
  onDotTabClicked,
  dotAccessibilityLabel,
  testID,
}: DotTabsBarProps) {
  const styles = stylesOf(useTheme());
  // A `length` of 3 gives [0, 1, 2]. With 0 the bar is empty but keeps its minimum height.
  const indexes = Array.from({ length }, (_, index) => index);
  return (
    <View style={styles.bar} testID={testID}>
      {indexes.map((index) => (
        <Pressable
          key={index}
          accessibilityRole="button"
          accessibilityLabel={dotAccessibilityLabel?.(index)}
          accessibilityState={{ selected: index === currentIndex }}
          // In a browser a button can't be "selected".
          aria-current={index === currentIndex}
          onPress={() => onDotTabClicked?.(index)}
          hitSlop={HIT_SLOP}
          style={styles.button}
          testID={testID && `${testID}-dot-${index}`}
        >
          <View style={[styles.dot, index === currentIndex && styles.currentDot]} />
        </Pressable>
      ))}
    </View>
  );
}
