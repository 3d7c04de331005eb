import { memo, useCallback, useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, {
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { spacing, Tabs, useTheme } from '#app/components';
import { TABS_BAR_PADDING_TOP, TABS_ROW_PADDING_BOTTOM, TABS_ROW_PADDING_END } from '../model';
import type { FeedTab } from '../navigation';

/** The space on each side of a tab's label. */
const TAB_PADDING = spacing.s0150;
const INDICATOR_MS = 200;
/** On a narrow phone, labels that grow more than this run under the stories' avatars. */
const NARROW = { width: 360, maxFontScale: 1.2 };

interface Measure {
  x: number;
  width: number;
}

/** The line under the active tab. Follows the swipe when given `progress`. */
function TabIndicator({
  measures,
  activeIndex,
  progress,
  color,
}: {
  measures: readonly Measure[];
  activeIndex: number;
  progress?: SharedValue<number>;
  color: string;
}) {
  const own = useSharedValue(activeIndex);
  useEffect(() => own.set(withTiming(activeIndex, { duration: INDICATOR_MS })), [own, activeIndex]);
  const position = progress ?? own;
  const style = useAnimatedStyle(() => {
    const last = measures.length - 1;
    const at = Math.min(Math.max(position.value, 0), last);
    const from = Math.min(Math.floor(at), Math.max(0, last - 1));
    const start = measures[from] ?? { x: 0, width: 0 };
    const end = measures[from + 1] ?? start;
    return {
      width: interpolate(at - from, [0, 1], [start.width, end.width]) - 2 * TAB_PADDING,
      transform: [{ translateX: interpolate(at - from, [0, 1], [start.x, end.x]) + TAB_PADDING }],
    };
  });
  return <Animated.View pointerEvents="none" style={[styles.indicator, { backgroundColor: color }, style]} />;
}

export interface FeedTabsRowProps {
  tabs: readonly FeedTab[];
  activeIndex: number;
  /** Called for each tap on a tab, also on the one that is shown already. */
  onChange(index: number): void;
  /** The pager's position, in pages. */
  progress?: SharedValue<number>;
  testID?: string;
}

export const FeedTabsRow = memo(function FeedTabsRow({
  tabs,
  activeIndex,
  onChange,
  progress,
  testID = 'feed-tabs',
}: FeedTabsRowProps) {
  const { colors } = useTheme();
  const isNarrow = useWindowDimensions().width < NARROW.width;
  const [measures, setMeasures] = useState<readonly Measure[]>([]);
  const [room, setRoom] = useState(0);
  /** The widest room in which the large labels didn't fit. In some languages they are long. */
  const [tightRoom, setTightRoom] = useState(0);
  const isTight = room > 0 && room <= tightRoom;
  const needed = measures.reduce((sum, { width }) => sum + width, -TAB_PADDING);
  if (!isTight && room > 0 && needed > room) setTightRoom(room);
  const measure = useCallback(
    (index: number, x: number, width: number) =>
      setMeasures((before) => {
        const known = before[index];
        if (known?.x === x && known.width === width) return before;
        const next = [...before];
        next[index] = { x, width };
        return next;
      }),
    [],
  );
  return (
    <View
      style={styles.row}
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width - TABS_ROW_PADDING_END)}
      testID={`${testID}-row`}
    >
      <View style={styles.tabs}>
        <Tabs
          tabs={tabs}
          activeIndex={activeIndex}
          onChange={onChange}
          onActiveTabRetap={onChange}
          size={isTight ? 'default' : 'large'}
          alignment="left"
          hideIndicator
          maxFontSizeMultiplier={isNarrow ? NARROW.maxFontScale : undefined}
          onItemLayout={measure}
          testID={testID}
        />
        {measures.length === tabs.length && (
          <TabIndicator
            measures={measures}
            activeIndex={activeIndex}
            progress={progress}
            color={colors.textBase}
          />
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    paddingTop: TABS_BAR_PADDING_TOP,
    paddingBottom: TABS_ROW_PADDING_BOTTOM,
    paddingEnd: TABS_ROW_PADDING_END,
  },
  // As wide as the tabs. Else rotating would move them in right-to-left languages, which a browser doesn't report.
  tabs: { alignSelf: 'flex-start' },
  indicator: { position: 'absolute', left: 0, bottom: 0, height: 3, borderRadius: 2 },
});
