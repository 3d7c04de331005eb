import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useCollapsableChurnyWrapper } from '#app/components';
import { LatencyScope } from '#app/telemetry';

interface FollowingPageProps {
  /** How far the stories shelf's drag moves the page down. */
  shelfOffset: SharedValue<number>;
  /** Whether this is the feed's current page. Otherwise it stays mounted, but takes no touches. */
  settled: boolean;
  children: ReactNode;
  testID?: string;
}

export function FollowingPage({
  shelfOffset,
  settled,
  children,
  testID = 'following-page',
}: FollowingPageProps) {
  const collapsable = useCollapsableChurnyWrapper();
  const offset = useAnimatedStyle(() => ({ transform: [{ translateY: shelfOffset.get() }] }));
  return (
    <LatencyScope active={settled}>
      <Animated.View
        style={[styles.page, offset]}
        pointerEvents={settled ? 'auto' : 'none'}
        aria-hidden={!settled}
        collapsable={collapsable}
        testID={testID}
      >
        {children}
      </Animated.View>
    </LatencyScope>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
