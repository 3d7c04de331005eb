import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useStore } from 'zustand';
import { LoadingSpinner, useTheme } from '#app/components';
import { useFeedChrome } from './chrome-context';

interface PulledListProps {
  isRefreshing: boolean;
  /** How much of the list's top is covered. */
  chromeBottom: number;
  children: ReactNode;
}

/** Moves a list with the pull to refresh, and shows the indicator above it. */
export function PulledList({ isRefreshing, chromeBottom, children }: PulledListProps) {
  const { store, pullTranslate } = useFeedChrome().shelf;
  const backgroundColor = useTheme().colors.backgroundElevation2;
  const isPulling = useStore(store, (state) => state.isPulling);
  const pull = useAnimatedStyle(() => ({ transform: [{ translateY: pullTranslate.get() }] }));
  return (
    <>
      <Animated.View style={[styles.list, pull]}>{children}</Animated.View>
      {(isPulling || isRefreshing) && (
        <View
          style={[styles.indicator, { top: chromeBottom + 8, backgroundColor }]}
          pointerEvents="none"
          testID="feed-refreshing"
        >
          <LoadingSpinner delay={0} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  indicator: { position: 'absolute', alignSelf: 'center', padding: 7, borderRadius: 20 },
});
