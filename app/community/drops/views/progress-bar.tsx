import { StyleSheet, View } from 'react-native';
import { createThemeStyles, radii, useTheme } from '#app/components';

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    track: {
      width: '100%',
      height: 6,
      borderRadius: radii.rounded,
      overflow: 'hidden',
      backgroundColor: colors.backgroundAlt,
    },
    fill: { height: '100%', borderRadius: radii.rounded, backgroundColor: colors.fillBrand },
    complete: { backgroundColor: colors.fillSuccess },
  }),
);

interface DropsProgressBarProps {
  /** The progress in per cent. */
  value: number;
  complete?: boolean;
  accessibilityLabel: string;
  testID?: string;
}

export function DropsProgressBar({
  value,
  complete = false,
  accessibilityLabel,
  testID,
}: DropsProgressBarProps) {
  const styles = stylesOf(useTheme());
  const percent = Math.min(100, Math.max(0, value || 0));
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={accessibilityLabel}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(percent)}
      style={styles.track}
      testID={testID}
    >
      <View style={[styles.fill, complete && styles.complete, { width: `${percent}%` }]} />
    </View>
  );
}
