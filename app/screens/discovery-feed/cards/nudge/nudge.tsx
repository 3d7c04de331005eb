/*
 * Shows a "Tap to watch" label over a card at the times the schedule sets. The controller mounts
 * the label when the schedule turns visible and unmounts it when it ends, so each appearance
 * starts transparent and fades in, while the end is immediate.
 */
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { CoreText, defineMessages, IconStar, radii, ThemeRegion } from '#app/components';
import { STATUS_PILL_SCRIM } from '../../model';
import { useNudgeSchedule } from './schedule';

const messages = defineMessages({ watch: { id: 'CsysgR', defaultMessage: 'Tap to watch' } });

const FADE_MS = 250;
/**
 * Used when the caller passes no `bottom`.
 */
const DEFAULT_BOTTOM = 280;

interface NudgeProps {
  /** The label's distance from its parent's bottom edge. */
  bottom?: number;
  /** Without this callback the label is disabled. */
  onPress?(): void;
}

function NudgeToWatch({ bottom = DEFAULT_BOTTOM, onPress }: NudgeProps) {
  const label = useIntl().formatMessage(messages.watch);
  const opacity = useSharedValue(0);
  // `opacity` keeps its identity across renders, so this runs once per mount and takes the label
  // from 0 to 1 in 250 ms.
  useEffect(() => opacity.set(withTiming(1, { duration: FADE_MS })), [opacity]);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  // The layer spans its parent's whole width to centre the label. With 'box-none' it takes no
  // touches itself, so those beside the label reach what lies behind.
  return (
    <Animated.View pointerEvents="box-none" style={[styles.layer, { bottom }, fade]} testID="nudge-to-watch">
      <ThemeRegion theme="overlay" style={styles.scrim}>
        <Pressable
          onPress={onPress}
          disabled={!onPress}
          accessibilityRole="button"
          accessibilityLabel={label}
          style={styles.row}
          testID="nudge-to-watch-button"
        >
          <CoreText type="heading" family="body" bold>
            {label}
          </CoreText>
          <IconStar size={18} testID="nudge-to-watch-glyph" />
        </Pressable>
      </ThemeRegion>
    </Animated.View>
  );
}

/** Invites the viewer into the channel now and then, while `shouldShow` is true. */
export function NudgeToWatchController({ shouldShow, ...props }: NudgeProps & { shouldShow: boolean }) {
  // The hook runs on each render, also while nothing shows, since it holds the timer that brings
  // the label back.
  return useNudgeSchedule(shouldShow) ? <NudgeToWatch {...props} /> : null;
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', left: 0, right: 0, alignItems: 'center' },
  scrim: { borderRadius: radii.rounded, backgroundColor: STATUS_PILL_SCRIM },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 16, paddingVertical: 7 },
});
