import { type ReactNode, useEffect } from 'react';
import { Platform, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import {
  CoreText,
  createThemeStyles,
  IconButton,
  IconClose,
  spacing,
  swallowPress,
  useKeyboardHeight,
  useTheme,
} from '#app/components';
import { detentsFor, devToolsSheetGeometry, settledHeight } from './geometry';
import { SheetWindow } from './sheet-window';

const TITLE = 'Developer tools';
const SETTLE = { duration: 180 };

interface SheetProps {
  /** The sheet's height; null for the default detent. */
  height: number | null;
  onSettle(height: number | null): void;
  onClose(): void;
  children: ReactNode;
}

/** A sheet that is dragged by its header and rests at any height. */
export function Sheet({ height, onSettle, onClose, children }: SheetProps) {
  const styles = stylesOf(useTheme());
  const insets = useSafeAreaInsets();
  const detents = detentsFor(useWindowDimensions().height, insets);
  const { clampedHeight, scrimInteractive } = devToolsSheetGeometry(height ?? detents.defaultDetent, detents);

  const shownHeight = useSharedValue(clampedHeight);
  const dragStart = useSharedValue(0);
  useEffect(() => shownHeight.set(withTiming(clampedHeight, SETTLE)), [shownHeight, clampedHeight]);

  function settle(): void {
    swallowPress();
    const target = settledHeight(shownHeight.get(), detents);
    shownHeight.set(withTiming(target, SETTLE));
    onSettle(target === detents.defaultDetent ? null : target);
  }
  const drag = usePanGesture({
    activeOffsetY: [-4, 4],
    onActivate({ absoluteY }) {
      'worklet';
      dragStart.set(shownHeight.get() + absoluteY);
    },
    onUpdate({ absoluteY }) {
      'worklet';
      shownHeight.set(devToolsSheetGeometry(dragStart.get() - absoluteY, detents).clampedHeight);
    },
    onDeactivate() {
      'worklet';
      scheduleOnRN(settle);
    },
  });
  const sheetStyle = useAnimatedStyle(() => ({ height: shownHeight.get() }));
  const scrimStyle = useAnimatedStyle(() => ({
    opacity: devToolsSheetGeometry(shownHeight.get(), detents).scrimOpacity,
  }));
  // The host keeps its surface above the keyboard, and with it a lowered sheet. A modal covers the window.
  const keyboardHeight = useKeyboardHeight(scrimInteractive || Platform.OS === 'web');
  const place = {
    bottom: keyboardHeight,
    maxHeight: detents.max - keyboardHeight,
    paddingBottom: keyboardHeight > 0 ? 0 : insets.bottom,
    paddingLeft: insets.left,
    paddingRight: insets.right,
  };

  return (
    <SheetWindow isModal={scrimInteractive} accessibilityLabel={TITLE} onRequestClose={onClose}>
      <Animated.View pointerEvents="none" style={[styles.scrim, scrimStyle]} />
      {scrimInteractive && (
        <Pressable
          aria-hidden
          tabIndex={-1}
          onPress={onClose}
          style={styles.backdrop}
          testID="devtools-scrim"
        />
      )}
      <Animated.View pointerEvents="auto" style={[styles.sheet, place, sheetStyle]} testID="devtools-panel">
        <GestureDetector gesture={drag}>
          <View collapsable={false} style={styles.header} testID="devtools-handle">
            <View style={styles.grip} />
            <CoreText bold accessibilityRole="header">
              {TITLE}
            </CoreText>
            <IconButton
              icon={<IconClose />}
              accessibilityLabel="Close developer tools"
              onPress={onClose}
              testID="devtools-close"
            />
          </View>
        </GestureDetector>
        {children}
      </Animated.View>
    </SheetWindow>
  );
}

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    scrim: { ...StyleSheet.absoluteFill, backgroundColor: colors.backgroundOverlay },
    backdrop: { ...StyleSheet.absoluteFill, pointerEvents: 'auto' },
    sheet: {
      position: 'absolute',
      right: 0,
      left: 0,
      overflow: 'hidden',
      borderTopWidth: 1,
      borderColor: colors.borderBase,
      borderTopLeftRadius: 16,
      borderTopRightRadius: 16,
      backgroundColor: colors.backgroundBody,
    },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      height: 48,
      paddingStart: spacing.s0200,
      paddingEnd: spacing.s0050,
    },
    grip: {
      position: 'absolute',
      top: 6,
      left: '50%',
      width: 36,
      height: 4,
      marginLeft: -18,
      borderRadius: radii.rounded,
      backgroundColor: colors.borderRegion,
    },
  }),
);
