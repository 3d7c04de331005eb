/*
 * Renders a radio group of round buttons that switch the video layout. The outer component mounts
 * Bar only when a layout choice is offered, so Bar's hooks run only then. Each option brings its
 * own selected flag and choose callback, so the bar keeps no selection itself. While casting, the
 * buttons are disabled and the bar is dimmed.
 */
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreInteractive, commonColors, radii, spacing, useTheme } from '#app/components';
import { useIsCasting } from '#app/player';
import { useIsNarrowStage } from '../layout';
import {
  corvaleRailCircleStyle,
  useOffersVideoLayout,
  useVideoLayoutOptions,
  VIDEO_LAYOUT_TITLE,
} from '../video';

/**
 * The tight row has no gap between its buttons, so touch areas widened sideways would overlap the
 * neighbour. This grows them only vertically.
 */
const ABOVE_AND_BELOW = { top: spacing.s0050, bottom: spacing.s0050 };

interface CorvaleViewModeBarProps {
  /**
   * Placed in the wrapper of the 'classic' button, after it, so it needs an option of that name to
   * appear.
   */
  classicCoachMark?: ReactNode;
  /**
   * Without it the buttons form a column, which is not tightened even on a narrow stage.
   */
  isRow?: boolean;
}

/** Switches between the vertical and the classic view, over the video of either stage. Hidden without that choice. */
export const CorvaleViewModeBar = (props: CorvaleViewModeBarProps) =>
  useOffersVideoLayout() && <Bar {...props} />;

function Bar({ classicCoachMark, isRow }: CorvaleViewModeBarProps) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const disabled = useIsCasting();
  // On a narrow phone, the skip button ends where the bar begins.
  const isTight = useIsNarrowStage() && isRow;
  const options = useVideoLayoutOptions('viewModeBar');
  return (
    <View
      accessibilityRole="radiogroup"
      accessibilityLabel={formatMessage(VIDEO_LAYOUT_TITLE)}
      style={[styles.bar, isRow && styles.row, isTight && styles.tight, disabled && styles.dimmed]}
      testID="corvale-view-mode-bar"
    >
      {options.map(({ name, label, Icon, selected, choose }) => (
        <View key={name}>
          <CoreInteractive
            accessibilityRole="radio"
            accessibilityLabel={formatMessage(label)}
            accessibilityState={{ checked: selected }}
            disabled={disabled}
            hitSlop={isTight ? ABOVE_AND_BELOW : spacing.s0050}
            onPress={choose}
            style={({ pressed }) => [
              corvaleRailCircleStyle(colors, { selected, overChat: true }),
              pressed && styles.dimmed,
            ]}
            testID={`corvale-view-mode-${name}`}
          >
            <Icon size={20} fillColor={commonColors.white} />
          </CoreInteractive>
          {name === 'classic' && classicCoachMark}
        </View>
      ))}
    </View>
  );
}

/**
 * Later styles in an array win, so the 0 in tight replaces the bar's gap.
 */
const styles = StyleSheet.create({
  bar: {
    gap: spacing.s0100,
    padding: spacing.s0050,
    borderRadius: radii.rounded,
    backgroundColor: commonColors.opacBlack7,
  },
  row: { flexDirection: 'row' },
  tight: { gap: 0 },
  dimmed: { opacity: 0.5 },
});
