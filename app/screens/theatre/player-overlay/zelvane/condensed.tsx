/*
 * Draws one overlay record as a banner or a pill, as isPill says. The record is resolved to a
 * variant, which picks the theme region and the background colours, and to texts, which feed both
 * the visible lines and the accessible name. Presses go back to the parent through two callbacks,
 * and the shape changes only when the parent passes another isPill.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CheckPip, CirclePip } from '#app/community/zelvane/art';
import { ZelvaneBackground } from '#app/community/zelvane/card';
import { zelvaneTypeName } from '#app/community/zelvane/model';
import { zelvaneAccessibleName } from '#app/community/zelvane/texts';
import { getCondensedZelvaneVariantColors, resolveZelvaneVariant } from '#app/community/zelvane/variants';
import {
  CoreInteractive,
  CoreText,
  IconAngleUp,
  IconButton,
  IconZelvane,
  spacing,
  ThemeRegion,
  useTheme,
} from '#app/components';
import { useZelvaneSecondsRemaining } from './display-hooks';
import type { ZelvaneOverlayState } from './overlay-state';
import { headlineOf, messages, statusOf } from './texts';

/** Fits between the two groups of buttons in the controls' top row. */
const BANNER_WIDTH = 290;
const PILL_HIT_SLOP = 6;

/**
 * Hidden from screen readers, which get the status text through the button's accessible name
 * instead.
 */
function ApproachDots({ overlay }: { overlay: ZelvaneOverlayState }) {
  const color = useTheme().colors.textBase;
  // With 3 dots in total and 1 remaining, 2 are filled: places 0 and 1 get a check, place 2 an
  // open circle.
  const filled = overlay.approachingTotalDots - overlay.approachingRemaining;
  const places = Array.from({ length: overlay.approachingTotalDots }, (_, place) => place);
  return (
    <View style={styles.dots} aria-hidden testID="player-zelvane-dots">
      {places.map((place) =>
        place < filled ? <CheckPip key={place} color={color} /> : <CirclePip key={place} color={color} />,
      )}
    </View>
  );
}

interface CondensedZelvaneProps {
  overlay: ZelvaneOverlayState;
  isPill: boolean;
  /** What a press does, for screen readers: it expands a pill to a banner, or opens the full card. */
  pressAction: 'expand' | 'open';
  /**
   * Runs for a press on the main row. The parent must keep it in step with pressAction, which only
   * words the accessible name and doesn't choose the action.
   */
  onPress(): void;
  /**
   * Called by the banner's shrink button alone, since a pill doesn't render that button.
   */
  onShrink(): void;
}

/** A train as a two-line banner or a one-line pill, filled up to its progress. */
export function CondensedZelvane(props: CondensedZelvaneProps) {
  const { overlay, isPill, pressAction, onPress, onShrink } = props;
  const intl = useIntl();
  const theme = useTheme();
  const { state } = overlay;
  // Hooks must run on every render, so the call stays and its input changes: a pill or an ending
  // train passes undefined, which leaves no time to count down to.
  const seconds = useZelvaneSecondsRemaining(isPill || state === 'ending' ? undefined : overlay.expiresAt);
  // Rounds up, so 61 seconds read as 2 minutes and 40 seconds as 1. Both undefined and 0 give
  // null, so "0 min" doesn't appear.
  const minutes = seconds ? intl.formatMessage(messages.minutes, { minutes: Math.ceil(seconds / 60) }) : null;
  // The record holds the treasure status as a string, while the resolver also takes a flag for a
  // reached discount, so the flag is derived here.
  const variant = resolveZelvaneVariant({
    ...overlay,
    treasureDiscountReached: overlay.treasureStatus === 'REACHED',
  });
  // The headline is needed for a pill too: it isn't drawn there, but it is part of the accessible
  // name.
  const [headline, status] = [headlineOf(intl, overlay), statusOf(intl, overlay)];
  // Dropping the null first avoids a dangling comma when there are no minutes.
  const details = [status, minutes].filter(Boolean).join(', ');
  // Progress can exceed 1, so the fraction is clamped for the background: 1.25 is drawn as 1. An
  // ending train uses the 'filled' mode instead of 'progress'.
  return (
    <ThemeRegion
      theme={variant.themeRegion ?? theme.name}
      style={[styles.frame, isPill ? styles.pill : styles.banner]}
      testID={isPill ? 'player-zelvane-pill' : 'player-zelvane-banner'}
    >
      <ZelvaneBackground
        variant={variant}
        colors={getCondensedZelvaneVariantColors(variant, theme)}
        mode={state === 'ending' ? 'filled' : 'progress'}
        fraction={Math.min(1, Math.max(0, overlay.progress))}
        level={overlay.level}
      />
      <View style={styles.body}>
        <CoreInteractive
          onPress={onPress}
          hitSlop={isPill ? PILL_HIT_SLOP : undefined}
          style={styles.row}
          accessibilityLabel={zelvaneAccessibleName(intl, pressAction, headline, details)}
        >
          <IconZelvane size={20} fillColor="textBase" />
          <View style={styles.body}>
            {!isPill && (
              <CoreText bold numberOfLines={1}>
                {headline}
              </CoreText>
            )}
            <CoreText type="caption" bold={isPill} numberOfLines={1} tabularNums>
              {status}
            </CoreText>
          </View>
          {state === 'approaching' && <ApproachDots overlay={overlay} />}
          {minutes && (
            <CoreText type="caption" tabularNums>
              {minutes}
            </CoreText>
          )}
        </CoreInteractive>
      </View>
      {!isPill && (
        <IconButton
          size="small"
          icon={<IconAngleUp size={20} />}
          onPress={onShrink}
          accessibilityLabel={intl.formatMessage(messages.shrink, {
            trainName: zelvaneTypeName(intl, overlay),
          })}
          testID="player-zelvane-shrink"
        />
      )}
    </ThemeRegion>
  );
}

/**
 * The body style serves twice, for the area beside the shrink button and for the text column
 * inside the row. Both take the free width and may shrink, so long text is cut to its one line
 * instead of pushing its neighbours out. The pill's end padding replaces the frame's because it
 * comes later in the style array.
 */
const styles = StyleSheet.create({
  frame: { flexDirection: 'row', alignItems: 'center', overflow: 'hidden', paddingEnd: spacing.s0050 },
  banner: { width: BANNER_WIDTH, borderRadius: 8 },
  pill: { borderRadius: 16, paddingEnd: spacing.s0100 },
  body: { flexGrow: 1, flexShrink: 1, minWidth: 0 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    minHeight: 32,
    paddingVertical: spacing.s0050,
    paddingStart: spacing.s0150,
    paddingEnd: spacing.s0050,
  },
  dots: { flexDirection: 'row', gap: spacing.s0025 },
});
