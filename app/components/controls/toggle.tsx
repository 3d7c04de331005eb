import { Platform, StyleSheet, Switch, View } from 'react-native';
import { CoreText, TouchArea } from '../core';
import { spacing, useTheme } from '../theme';

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
  disabled: { opacity: 0.5 },
  label: { flexShrink: 1 },
  browserSwitch: { height: 24 },
  // On iOS, React Native puts a switch at the top of its row.
  phoneSwitch: { alignSelf: 'center' },
});

// In a browser the click would go on to a row that flips the switch, too.
const OWN_CLICKS = { onClick: (event: { stopPropagation(): void }) => event.stopPropagation() };

export interface ToggleProps {
  checked: boolean;
  /** Called when the viewer flips the toggle. Omit it for a display-only toggle inside a pressable row. */
  onValueChange?: (checked: boolean) => void;
  disabled?: boolean;
  label?: string;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  testID?: string;
}

export function Toggle({
  checked,
  onValueChange,
  disabled = false,
  label,
  accessibilityLabel = label,
  accessibilityHint,
  testID,
}: ToggleProps) {
  const { colors } = useTheme();
  const thumb = checked ? colors.backgroundToggleHandleChecked : colors.backgroundToggleHandle;
  const platformProps =
    Platform.OS === 'web'
      ? // The web Switch sets its own role and state, and takes a separate thumb colour when on.
        { activeThumbColor: thumb, style: styles.browserSwitch }
      : {
          accessibilityRole: 'switch' as const,
          accessibilityState: { checked, disabled },
          style: styles.phoneSwitch,
        };
  return (
    <View
      aria-disabled={disabled}
      // In a browser a display-only switch would be a second, dead Tab stop inside its row.
      {...{ inert: !onValueChange && !disabled }}
      {...(onValueChange && OWN_CLICKS)}
      style={[styles.row, disabled && styles.disabled]}
    >
      <Switch
        {...platformProps}
        value={checked}
        onValueChange={onValueChange}
        disabled={disabled}
        trackColor={{ true: colors.fillBrand, false: colors.borderToggle }}
        thumbColor={thumb}
        accessibilityLabel={accessibilityLabel}
        accessibilityHint={accessibilityHint}
        testID={testID}
      />
      {label !== undefined && (
        <TouchArea
          disabled={disabled || !onValueChange}
          onPress={() => onValueChange?.(!checked)}
          style={styles.label}
        >
          <CoreText>{label}</CoreText>
        </TouchArea>
      )}
    </View>
  );
}
