import { StyleSheet } from 'react-native';
import { CoreInteractive, CoreText, createThemeStyles, spacing, useTheme } from '#app/components';
import { TESSARY_TEST_DEVICE_ID } from '#app/player';

interface FakeAdsToggleProps {
  on: boolean;
  onToggle(): void;
  testID: string;
}

export function FakeAdsToggle({ on, onToggle, testID }: FakeAdsToggleProps) {
  const styles = stylesOf(useTheme());
  return (
    <CoreInteractive
      accessibilityRole="checkbox"
      accessibilityState={{ checked: on }}
      onPress={onToggle}
      style={({ pressed }) => [styles.row, on && styles.on, pressed && styles.pressed]}
      testID={testID}
    >
      <CoreText bold color={on ? 'overlay' : undefined}>
        {`${on ? '☑' : '☐'}  Enable Fake Ads (Override deviceid='${TESSARY_TEST_DEVICE_ID}')`}
      </CoreText>
    </CoreInteractive>
  );
}

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    row: {
      justifyContent: 'center',
      minHeight: 44,
      padding: spacing.s0150,
      borderRadius: radii.large,
      backgroundColor: colors.backgroundElevation1,
    },
    on: { backgroundColor: colors.fillBrand },
    pressed: { opacity: 0.8 },
  }),
);
