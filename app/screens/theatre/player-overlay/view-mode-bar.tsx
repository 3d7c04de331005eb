import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreInteractive, commonColors, radii, spacing, useTheme } from '#app/components';
import { useIsCasting } from '#app/player';
import {
  corvaleRailCircleStyle,
  useOffersVideoLayout,
  useVideoLayoutOptions,
  VIDEO_LAYOUT_TITLE,
} from '../video';

interface CorvaleViewModeBarProps {
  classicCoachMark?: ReactNode;
  isRow?: boolean;
}

/** Switches between the vertical and the classic view, over the video of either stage. Hidden without that choice. */
export const CorvaleViewModeBar = (props: CorvaleViewModeBarProps) =>
  useOffersVideoLayout() && <Bar {...props} />;

function Bar({ classicCoachMark, isRow }: CorvaleViewModeBarProps) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const disabled = useIsCasting();
  const options = useVideoLayoutOptions('viewModeBar');
  return (
    <View
      accessibilityRole="radiogroup"
      accessibilityLabel={formatMessage(VIDEO_LAYOUT_TITLE)}
      style={[styles.bar, isRow && styles.row, disabled && styles.dimmed]}
      testID="corvale-view-mode-bar"
    >
      {options.map(({ name, label, Icon, selected, choose }) => (
        <View key={name}>
          <CoreInteractive
            accessibilityRole="radio"
            accessibilityLabel={formatMessage(label)}
            accessibilityState={{ checked: selected }}
            disabled={disabled}
            hitSlop={spacing.s0050}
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

const styles = StyleSheet.create({
  bar: {
    gap: spacing.s0100,
    padding: spacing.s0050,
    borderRadius: radii.rounded,
    backgroundColor: commonColors.opacBlack7,
  },
  row: { flexDirection: 'row' },
  dimmed: { opacity: 0.5 },
});
