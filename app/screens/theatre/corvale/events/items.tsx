import { type ReactNode, useEffect } from 'react';
import { Animated as BuiltIn, Easing, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { isRightToLeft } from '#app/platform';
import { recordCrashAnimation, useCrashAnimationTrail } from '#app/telemetry';
import { RING_SIZE } from './metrics';
import { useBuiltInTween, useLibraryTween } from './motion';
import type { StripSlot } from './slots';

const FADE_EASING = Easing.inOut(Easing.quad);

/** Places a ring or a pill in the strip. There is one such component for each animation engine. */
interface StripItemProps {
  slot: StripSlot;
  /** Whether the item is in the strip; false while it plays its exit. */
  present: boolean;
  /** Whether the item animates in. Read at mount. */
  enters: boolean;
  onExited(key: string): void;
  children: ReactNode;
}

const alongRow = (x: number) => (isRightToLeft() ? -x : x);

const presenceProps = (present: boolean) =>
  ({ 'aria-hidden': !present, pointerEvents: present ? 'auto' : 'none' }) as const;

export function StillStripItem({ slot: { x, width }, children }: StripItemProps) {
  return <View style={[styles.item, { width, transform: [{ translateX: alongRow(x) }] }]}>{children}</View>;
}

export function BuiltInStripItem({ slot, present, enters, onExited, children }: StripItemProps) {
  const translateX = useBuiltInTween(alongRow(slot.x));
  const opacity = useBuiltInTween(present ? 1 : 0, {
    from: enters ? 0 : 1,
    easing: FADE_EASING,
    onEnd: () => present || onExited(slot.key),
  });
  useEffect(() => recordCrashAnimation('ebar_item', present ? 'in' : 'out'), [present]);
  return (
    <BuiltIn.View
      {...presenceProps(present)}
      style={[styles.item, { width: slot.width, opacity, transform: [{ translateX }] }]}
    >
      {children}
    </BuiltIn.View>
  );
}

/** A ring fades in and out. A pill slides in from the far edge, and leaves by folding into a ring. */
export function LibraryStripItem({ slot, present, enters, onExited, children }: StripItemProps) {
  const farEdge = useWindowDimensions().width;
  const isPill = slot.kind === 'pill';
  const fullWidth = slot.width;
  const offset = useLibraryTween(alongRow(slot.x), {
    from: alongRow(slot.x + (enters && isPill ? farEdge : 0)),
  });
  const presence = useLibraryTween(present ? 1 : 0, {
    from: enters && !isPill ? 0 : 1,
    onEnd: () => present || onExited(slot.key),
  });
  useCrashAnimationTrail('ebar_item');
  const motion = useAnimatedStyle(() => ({
    opacity: presence.get(),
    width: RING_SIZE + (fullWidth - RING_SIZE) * presence.get(),
    transform: [{ translateX: offset.get() }],
  }));
  return (
    <Animated.View {...presenceProps(present)} style={[styles.item, motion]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ item: { position: 'absolute', top: 0, start: 0 } });
