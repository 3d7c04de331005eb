import { memo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useReduceMotion } from '#app/platform';
import { CoreInteractive, MAX_FONT_SIZE_MULTIPLIER } from '../core';
import { fontFamily, fontSize, radii, spacing, textShadow, useTheme } from '../theme';
import { ScrollingRow } from './scrolling-row';

const INDICATOR_HEIGHT = 3;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignSelf: 'stretch' },
  tab: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  spread: { flexGrow: 1, flexShrink: 1, flexBasis: 0 },
  grow: { flexGrow: 1 },
  // With a tab's own padding, this lines the first label up with a phone page's content.
  scrolling: { flexGrow: 1, marginHorizontal: spacing.s0075 },
  pressed: { opacity: 0.6 },
  label: { fontFamily: fontFamily.bodySemibold, fontSize: fontSize.base },
  large: { fontFamily: fontFamily.headingMedium, fontSize: fontSize.large },
  indicator: {
    position: 'absolute',
    left: 0,
    bottom: 0,
    height: INDICATOR_HEIGHT,
    borderRadius: radii.rounded,
  },
});

export interface TabsProps {
  tabs: readonly { key: string; label: string }[];
  activeIndex: number;
  onChange: (index: number) => void;
  onActiveTabRetap?: (index: number) => void;
  size?: 'default' | 'large';
  /** "overlay" is for use over video. */
  variant?: 'default' | 'overlay';
  /** Packs the tabs at the start, in place of spreading them. */
  alignment?: 'left';
  /** Scrolls sideways when the labels don't fit, and keeps the active tab in view. */
  scrollable?: boolean;
  hideIndicator?: boolean;
  maxFontSizeMultiplier?: number;
  onItemLayout?: (index: number, x: number, width: number) => void;
  testID?: string;
}

export const Tabs = memo(function Tabs({
  tabs,
  activeIndex,
  onChange,
  onActiveTabRetap,
  size = 'default',
  variant = 'default',
  alignment,
  scrollable = false,
  hideIndicator = false,
  maxFontSizeMultiplier = MAX_FONT_SIZE_MULTIPLIER,
  onItemLayout,
  testID,
}: TabsProps) {
  const { colors } = useTheme();
  const reduceMotion = useReduceMotion();
  const [places, setPlaces] = useState<Readonly<Record<number, { x: number; width: number }>>>({});
  const isOverlay = variant === 'overlay';
  // Tighter, so that six tabs fit most phones before the row has to scroll.
  const paddingHorizontal = scrollable ? spacing.s0100 : spacing.s0150;
  const active = places[activeIndex];
  const row = (
    <View accessibilityRole="tablist" style={[styles.row, scrollable && styles.scrolling]} testID={testID}>
      {tabs.map(({ key, label }, index) => {
        const isActive = index === activeIndex;
        const color = isOverlay
          ? colors[isActive ? 'textOverlay' : 'textOverlayAlt']
          : colors[isActive ? 'textBase' : 'textAlt2'];
        return (
          <CoreInteractive
            key={key}
            accessibilityRole="tab"
            accessibilityLabel={label}
            accessibilityState={{ selected: isActive }}
            onPress={() => (isActive ? onActiveTabRetap?.(index) : onChange(index))}
            onLayout={({ nativeEvent: { layout } }) => {
              const { x, width } = layout;
              if (scrollable || !hideIndicator) setPlaces((before) => ({ ...before, [index]: { x, width } }));
              onItemLayout?.(index, x, width);
            }}
            style={({ pressed }) => [
              styles.tab,
              { paddingHorizontal },
              alignment !== 'left' && (scrollable ? styles.grow : styles.spread),
              pressed && styles.pressed,
            ]}
            testID={testID && `${testID}-${key}`}
          >
            <Text
              numberOfLines={1}
              maxFontSizeMultiplier={maxFontSizeMultiplier}
              style={[
                styles.label,
                size === 'large' && styles.large,
                { color },
                isOverlay && textShadow.legibility,
              ]}
            >
              {label}
            </Text>
          </CoreInteractive>
        );
      })}
      {!hideIndicator && active && (
        <Animated.View
          style={[
            styles.indicator,
            {
              width: active.width - 2 * paddingHorizontal,
              transform: [{ translateX: active.x + paddingHorizontal }],
              backgroundColor: isOverlay ? colors.textOverlay : colors.fillBrand,
            },
            !reduceMotion && {
              transitionProperty: ['width', 'transform'],
              transitionDuration: 200,
              transitionTimingFunction: 'ease-out',
            },
          ]}
        />
      )}
    </View>
  );
  return scrollable ? <ScrollingRow centerOn={active}>{row}</ScrollingRow> : row;
});
