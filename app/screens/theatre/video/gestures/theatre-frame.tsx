import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  interpolate,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
} from 'react-native-reanimated';
import { useAppNavigation } from '#app/navigation';
import { TheatreDragBackdrop } from './drag-backdrop';
import { TheatreEntrySlide } from './entry-slide';
import { SLIDE_PLATFORM, SlideFollowContext } from './follow';
import { slideBackdropOpacityRange } from './slide';

const { inputRange, outputRange } = slideBackdropOpacityRange(SLIDE_PLATFORM);

/** Whether the host presented the theatre, as the first screen of its own stack. Fixed at mount. */
export function useIsHostPushedTheatre(): boolean {
  const navigation = useAppNavigation();
  return useState(() => !navigation.canGoBack())[0];
}

/** Moves the whole theatre over its backdrop: up as it opens, and down with the finger that minimizes it. */
export function TheatreFrame({ children }: { children?: ReactNode }) {
  const follow = useSharedValue(0);
  const opacity = useDerivedValue(() => interpolate(follow.get(), inputRange, outputRange, 'clamp'));
  const following = useAnimatedStyle(() => ({ transform: [{ translateY: follow.get() }] }));
  // A theatre that the app's own stack pushed has the stack's transition.
  const animateEntry = useIsHostPushedTheatre();
  return (
    <SlideFollowContext value={follow}>
      <View style={styles.frame}>
        <View style={styles.backdrop}>
          <TheatreDragBackdrop opacity={opacity} />
        </View>
        <TheatreEntrySlide animateEntry={animateEntry}>
          <Animated.View style={[styles.fill, following]} testID="theatre-slide">
            {children}
          </Animated.View>
        </TheatreEntrySlide>
      </View>
    </SlideFollowContext>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  // Clipped on its own: a browser would otherwise scroll the frame over the oversized scrim.
  backdrop: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  fill: { flex: 1 },
});
