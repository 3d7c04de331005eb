/*
 * Draws the buttons that a held message's row uncovers when it is swiped aside. Two panels fill
 * the same area, one with Allow and perhaps feedback, the other with Deny. `swipeX` fades in the
 * panel that matches the direction of travel, while `openSide` decides which one takes touches and
 * is exposed to screen readers. The row itself and its gesture belong to the caller.
 */
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { Animated, Pressable, StyleSheet, Text, View } from 'react-native';
import {
  createThemeStyles,
  IconCheck,
  IconClose,
  type IconComponent,
  IconReport,
  MAX_FONT_SIZE_MULTIPLIER,
  useTheme,
} from '#app/components';
import { isRightToLeft } from '#app/platform';
import { heldActionMessages } from './messages';
import { type SwipeSide, VODEDER_ACTION_WIDTH } from './swipe-rules';

const stylesOf = createThemeStyles(({ colors, fontFamily, fontSize, radii, spacing }) =>
  StyleSheet.create({
    // Inset like the system line that covers it.
    layer: { position: 'absolute', top: spacing.s0050, bottom: spacing.s0050, start: 8, end: 8 },
    panel: {
      ...StyleSheet.absoluteFill,
      flexDirection: 'row',
      borderRadius: radii.medium,
      overflow: 'hidden',
    },
    leading: { backgroundColor: colors.backgroundButtonSuccess },
    trailing: { backgroundColor: colors.backgroundButtonDestructive, justifyContent: 'flex-end' },
    slot: { width: VODEDER_ACTION_WIDTH, alignItems: 'center', justifyContent: 'center' },
    feedback: { backgroundColor: colors.backgroundAlt2 },
    label: { fontFamily: fontFamily.bodyRegular, fontSize: fontSize.small, textAlign: 'center' },
  }),
);

/**
 * Each colour is a theme key, used both for the icon's fill and to look up the label's colour.
 */
const LOOKS = {
  allow: { Icon: IconCheck, color: 'textButtonOnSuccess' },
  deny: { Icon: IconClose, color: 'textButtonOnDestructive' },
  feedback: { Icon: IconReport, color: 'textBase' },
} as const satisfies Record<string, { Icon: IconComponent; color: string }>;

/**
 * `name` picks the look, the label and the test ID together, so a new slot needs an entry in
 * `LOOKS` and in `heldActionMessages`.
 */
function Slot({ name, isOpen, onPress }: { name: keyof typeof LOOKS; isOpen: boolean; onPress(): void }) {
  const theme = useTheme();
  const styles = stylesOf(theme);
  const { Icon, color } = LOOKS[name];
  return (
    <Pressable
      role="button"
      disabled={!isOpen}
      onPress={onPress}
      style={[styles.slot, name === 'feedback' && styles.feedback]}
      testID={`chat-vodeder-${name}`}
    >
      <Icon size={20} fillColor={color} />
      <Text
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        style={[styles.label, { color: theme.colors[color] }]}
      >
        {useIntl().formatMessage(heldActionMessages[name])}
      </Text>
    </Pressable>
  );
}

interface VodeDerSwipeActionsProps {
  swipeX: Animated.Value;
  /**
   * Separate from `swipeX`: during a drag a panel can be visible while its buttons are still
   * disabled.
   */
  openSide: SwipeSide;
  onAllow(): void;
  onDeny(): void;
  /** Reports a message held by mistake. With this callback, the leading side has a second slot. */
  onFeedback?(): void;
}

/** The actions under a held message's row. */
export function VodeDerSwipeActions({
  swipeX,
  openSide,
  onAllow,
  onDeny,
  onFeedback,
}: VodeDerSwipeActionsProps) {
  const styles = stylesOf(useTheme());
  // A full swipe uncovers the whole row, so each panel fills it and shows only for its own direction.
  const panel = (side: 'leading' | 'trailing', slots: ReactNode) => {
    // The leading side is on the left, or on the right in a right-to-left layout, so the two cases
    // swap there.
    const showsOnLeft = (side === 'leading') !== isRightToLeft();
    // In a left-to-right layout the leading panel has opacity 0 at `swipeX` 0, 0.5 at 0.5 and 1
    // from 1 on; the trailing panel mirrors this for negative values. At rest both are invisible,
    // and clamping keeps longer drags within 0 to 1.
    const opacity = swipeX.interpolate({
      inputRange: [-1, 0, 1],
      outputRange: showsOnLeft ? [0, 0, 1] : [1, 0, 0],
      extrapolate: 'clamp',
    });
    // The panels overlap, so the closed one must let touches through or it could block the buttons
    // of the other.
    return (
      <Animated.View
        aria-hidden={openSide !== side}
        style={[styles.panel, styles[side], { opacity, pointerEvents: openSide === side ? 'auto' : 'none' }]}
      >
        {slots}
      </Animated.View>
    );
  };
  // Allow comes first and sits at the outer edge, with feedback further in. Deny is pushed to the
  // opposite edge by `flex-end`.
  return (
    <View style={styles.layer}>
      {panel(
        'leading',
        <>
          <Slot name="allow" isOpen={openSide === 'leading'} onPress={onAllow} />
          {onFeedback && <Slot name="feedback" isOpen={openSide === 'leading'} onPress={onFeedback} />}
        </>,
      )}
      {panel('trailing', <Slot name="deny" isOpen={openSide === 'trailing'} onPress={onDeny} />)}
    </View>
  );
}
