import { type ReactNode, useCallback, useState } from 'react';
import { type LayoutChangeEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { type AnimatedStyle } from 'react-native-reanimated';

const styles = StyleSheet.create({
  slot: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, overflow: 'hidden' },
  // Wide enough to measure any line without wrapping.
  probe: { position: 'absolute', top: 0, left: 0, width: 10_000, flexDirection: 'row', opacity: 0 },
  natural: { flexDirection: 'row', flexShrink: 0 },
  content: { flexDirection: 'row', flexShrink: 1 },
  pinned: { flexShrink: 0 },
  copy: { position: 'absolute', top: 0 },
});

/** A browser rounds the measured width. Text that lacks a fraction of a point would end in "…". */
const ROUNDING = 1;

function useWidth() {
  const [width, setWidth] = useState(0);
  const onLayout = useCallback((event: LayoutChangeEvent) => setWidth(event.nativeEvent.layout.width), []);
  return [width, onLayout] as const;
}

/** Measures the widths of a marquee's container and of its content. */
export function useMarqueeMeasure() {
  const [containerWidth, onContainerLayout] = useWidth();
  const [contentWidth, onContentLayout] = useWidth();
  return { containerWidth, contentWidth, onContainerLayout, onContentLayout };
}

interface MarqueeStageProps {
  measure: ReturnType<typeof useMarqueeMeasure>;
  /** Keeps the content at its full width. */
  pinWidth: boolean;
  /** Where a second copy of the content begins. */
  repeatOffset?: number;
  contentStyle: AnimatedStyle<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  nativeCollapsable?: boolean;
  testID?: string;
  probeTestID?: string;
  children?: ReactNode;
}

/** Clips a single line, and renders an invisible copy to measure its full width. */
export function MarqueeStage({
  measure,
  pinWidth,
  repeatOffset,
  contentStyle,
  style,
  nativeCollapsable,
  testID,
  probeTestID,
  children,
}: MarqueeStageProps) {
  const fullWidth = { width: measure.contentWidth + ROUNDING };
  return (
    <View
      collapsable={nativeCollapsable}
      onLayout={measure.onContainerLayout}
      style={[styles.slot, style]}
      testID={testID}
    >
      <View
        aria-hidden
        importantForAccessibility="no-hide-descendants"
        pointerEvents="none"
        style={styles.probe}
      >
        <View onLayout={measure.onContentLayout} style={styles.natural} testID={probeTestID}>
          {children}
        </View>
      </View>
      <Animated.View
        collapsable={nativeCollapsable}
        style={[styles.content, pinWidth && [styles.pinned, fullWidth], contentStyle]}
      >
        {children}
        {repeatOffset !== undefined && (
          <View
            aria-hidden
            importantForAccessibility="no-hide-descendants"
            style={[styles.copy, { start: repeatOffset }, fullWidth]}
          >
            {children}
          </View>
        )}
      </Animated.View>
    </View>
  );
}
