import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useStore } from 'zustand';
import { LoadingSpinner, useTheme } from '#app/components';
import { useFeedChrome } from './chrome-context';

interface PullIndicatorProps {
  isRefreshing: boolean;
  /** How much of the list's top is covered. */
  chromeBottom: number;
}

/** The spinner of the stories shelf's pull to refresh. */
export function PullIndicator({ isRefreshing, chromeBottom }: PullIndicatorProps) {
  const backgroundColor = useTheme().colors.backgroundElevation2;
  const isPulling = useStore(useFeedChrome().shelf.store, (state) => state.isPulling);
  if (!isPulling && !isRefreshing) return null;
  return (
    <View
      style={[styles.indicator, { top: chromeBottom + 8, backgroundColor }]}
      pointerEvents="none"
      testID="feed-refreshing"
    >
      <LoadingSpinner delay={0} />
    </View>
  );
}

/** Moves a list with the pull to refresh, and shows the indicator above it. */
export function PulledList({ children, ...indicator }: PullIndicatorProps & { children: ReactNode }) {
  const { pullTranslate } = useFeedChrome().shelf;
  const pull = useAnimatedStyle(() => ({ transform: [{ translateY: pullTranslate.get() }] }));
  return (
    <>
      <Animated.View style={[styles.list, pull]}>{children}</Animated.View>
      <PullIndicator {...indicator} />
    </>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  indicator: { position: 'absolute', alignSelf: 'center', padding: 7, borderRadius: 20 },
});
