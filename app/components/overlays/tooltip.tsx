import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type HostInstance, Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { clock, useAnnouncement } from '#app/platform';
import { CoreText } from '../core';
import { radii, spacing, ThemeProvider, useTheme } from '../theme';
import { type AnchorRef, useAnchoredPosition } from './anchored-position';
import { useAppear } from './appear';
import { Caret } from './caret';
import { useOverlayPortal } from './overlay-portal';
import { type Placement, useFloating } from './placement';

const SHOWN_MS = 3000;
/** The gap between the anchor and the bubble, which the caret fills. */
const GAP = 8;

const styles = StyleSheet.create({
  bubble: {
    position: 'absolute',
    maxWidth: 260,
    borderRadius: radii.medium,
    paddingHorizontal: spacing.s0125,
    paddingVertical: spacing.s0075,
  },
  unplaced: { opacity: 0 },
});

interface BubbleProps {
  anchorRef: AnchorRef;
  label: string;
  placement: Placement;
  testID?: string;
}

function Bubble({ anchorRef, label, placement, testID }: BubbleProps) {
  const { colors } = useTheme();
  const appear = useAppear();
  const anchor = useAnchoredPosition({ visible: true, anchorRef });
  const { layerRef, onLayerLayout, onLayout, size, place } = useFloating({ anchor, placement, gap: GAP });
  useAnnouncement(label);

  return (
    <View ref={layerRef} onLayout={onLayerLayout} pointerEvents="none" style={StyleSheet.absoluteFill}>
      <Animated.View
        onLayout={onLayout}
        style={[
          styles.bubble,
          { backgroundColor: colors.backgroundTooltip },
          place ? [{ left: place.left, top: place.top }, appear] : styles.unplaced,
        ]}
        testID={testID}
      >
        {place && size && (
          <Caret place={place} size={size} corner={radii.medium} side={10} color={colors.backgroundTooltip} />
        )}
        <CoreText type="caption" colorOverride="textTooltip">
          {label}
        </CoreText>
      </Animated.View>
    </View>
  );
}

export interface TooltipProps {
  /** The anchor, rendered in place. */
  children?: ReactNode;
  label: string;
  placement?: Placement;
  /** Whether the tooltip shows. When omitted, pressing the children shows it briefly. */
  visible?: boolean;
  testID?: string;
}

export function Tooltip({ children, label, placement = 'top', visible, testID }: TooltipProps) {
  const theme = useTheme();
  const anchorRef = useRef<HostInstance>(null);
  const [isOpen, setOpen] = useState(false);
  const isControlled = visible !== undefined;
  useEffect(() => {
    if (!isOpen) return;
    const timer = clock().setTimeout(() => setOpen(false), SHOWN_MS);
    return () => clock().clearTimeout(timer);
  }, [isOpen]);
  useOverlayPortal(
    (visible ?? isOpen) ? (
      <ThemeProvider theme={theme}>
        <Bubble anchorRef={anchorRef} label={label} placement={placement} testID={testID} />
      </ThemeProvider>
    ) : null,
  );
  if (isControlled) {
    return (
      <View ref={anchorRef} collapsable={false}>
        {children}
      </View>
    );
  }
  return (
    <Pressable
      ref={anchorRef}
      accessibilityRole="button"
      accessibilityHint={label}
      onPress={() => setOpen(true)}
      onHoverIn={() => setOpen(true)}
      onHoverOut={() => setOpen(false)}
    >
      {children}
    </Pressable>
  );
}
