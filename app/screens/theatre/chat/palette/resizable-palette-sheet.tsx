import { type ReactNode, useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  GestureDetector,
  useCompetingGestures,
  usePanGesture,
  useTapGesture,
} from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { selectHasRaid, useMaybeHighlightSelector } from '#app/community/highlights';
import { ADJUST_ACTIONS, createThemeStyles, defineMessages, useTheme } from '#app/components';
import { usePickerMotion } from '#app/emotes/picker';
import { keyboard, useLatestRef } from '#app/platform';
import { paletteDetents, snapsToLarge } from './detents';

const messages = defineMessages({
  resize: { id: 'EmotePalette.resize', defaultMessage: 'Resize picker' },
});

const SNAP_MS = 260;
const DRAG_SLOP = 4;
/** Whether an accessibility action or an arrow key asks for the large height. */
const ENLARGES: Partial<Record<string, boolean>> = {
  increment: true,
  decrement: false,
  ArrowUp: true,
  ArrowDown: false,
};

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    frame: { flex: 1, justifyContent: 'flex-end' },
    sheet: {
      overflow: 'hidden',
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.borderBase,
      backgroundColor: colors.backgroundBase,
    },
    grabber: { height: 24, alignItems: 'center', justifyContent: 'center' },
    pill: { width: 36, height: 4, borderRadius: 2, backgroundColor: colors.borderBase },
  }),
);

interface ResizablePaletteSheetProps {
  compactTarget: number;
  onClose(): void;
  children(setLarge: (isLarge: boolean) => void): ReactNode;
}

/** A sheet at the bottom of its parent. The grabber drags it between the compact height and the parent's. */
export function ResizablePaletteSheet({ compactTarget, onClose, children }: ResizablePaletteSheetProps) {
  const { formatMessage } = useIntl();
  const styles = stylesOf(useTheme());
  const [availableHeight, setAvailableHeight] = useState(0);
  const { compact, large } = paletteDetents(availableHeight, compactTarget);
  const [progress, moveTo] = usePickerMotion('emote_snap', SNAP_MS);
  const [isLarge, setIsLarge] = useState(false);
  const latest = useLatestRef({ range: Math.max(1, large - compact), onClose });

  const [resize] = useState(() => {
    let start = 0;
    function setLarge(toLarge: boolean): void {
      setIsLarge(toLarge);
      moveTo(toLarge ? 1 : 0);
    }
    return {
      setLarge,
      onDragStart() {
        keyboard().dismiss();
        start = progress.get();
      },
      onDrag({ translationY }: { translationY: number }) {
        progress.set(Math.min(1, Math.max(0, start - translationY / latest.current.range)));
      },
      onDragEnd({ velocityY, canceled }: { velocityY: number; canceled: boolean }) {
        setLarge(snapsToLarge(progress.get(), canceled ? 0 : velocityY));
      },
      onTap({ canceled }: { canceled: boolean }) {
        if (canceled) return;
        keyboard().dismiss();
        if (progress.get() > 0.5) latest.current.onClose();
        else setLarge(true);
      },
    };
  });
  const hasRaid = useMaybeHighlightSelector(selectHasRaid) === true;
  // The large sheet covers the raid's card, and viewers have to see that they can stay.
  useEffect(() => {
    if (hasRaid) resize.setLarge(false);
  }, [hasRaid, resize]);
  const pan = usePanGesture({
    activeOffsetY: [-DRAG_SLOP, DRAG_SLOP],
    onActivate: resize.onDragStart,
    onUpdate: resize.onDrag,
    onDeactivate: resize.onDragEnd,
    disableReanimated: true,
  });
  const tap = useTapGesture({ onDeactivate: resize.onTap, disableReanimated: true });
  const grabberGesture = useCompetingGestures(pan, tap);
  const height = useAnimatedStyle(
    () => ({ height: compact + (large - compact) * progress.get() }),
    [progress, compact, large],
  );

  function adjust(name: string): void {
    const toLarge = ENLARGES[name];
    if (toLarge !== undefined) resize.setLarge(toLarge);
  }
  // Browsers send key events rather than accessibility actions.
  const keys = { focusable: true, onKeyDown: ({ key }: { key: string }) => adjust(key) } as object;
  return (
    <View
      style={styles.frame}
      pointerEvents="box-none"
      onLayout={({ nativeEvent }) => setAvailableHeight(nativeEvent.layout.height)}
    >
      <Animated.View style={[styles.sheet, height]} testID="emote-palette">
        <GestureDetector gesture={grabberGesture}>
          <View
            {...keys}
            accessible
            accessibilityRole="adjustable"
            accessibilityLabel={formatMessage(messages.resize)}
            aria-valuemin={0}
            aria-valuemax={1}
            aria-valuenow={isLarge ? 1 : 0}
            accessibilityActions={ADJUST_ACTIONS}
            onAccessibilityAction={({ nativeEvent }) => adjust(nativeEvent.actionName)}
            style={styles.grabber}
            testID="emote-palette-grabber"
          >
            <View style={styles.pill} />
          </View>
        </GestureDetector>
        {children(resize.setLarge)}
      </Animated.View>
    </View>
  );
}
