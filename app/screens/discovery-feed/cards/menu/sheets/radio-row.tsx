/*
 * Draws one choice as a pressable row whose ring holds a dot while selected. It keeps no state: a
 * press just calls `onPress`, and the dot moves once the parent passes a new `selected`.
 */
import { StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText, useTheme } from '#app/components';

interface RadioRowProps {
  label: string;
  selected: boolean;
  onPress(): void;
  testID: string;
}

/** One option of the feedback sheet. */
export function RadioRow({ label, selected, onPress, testID }: RadioRowProps) {
  const { colors } = useTheme();
  return (
    <CoreInteractive
      accessibilityRole="radio"
      accessibilityState={{ checked: selected }}
      accessibilityLabel={label}
      onPress={onPress}
      style={styles.row}
      testID={testID}
    >
      <View style={[styles.ring, { borderColor: selected ? colors.fillBrand : colors.borderInput }]}>
        {selected && <View style={[styles.dot, { backgroundColor: colors.fillBrand }]} />}
      </View>
      <View style={styles.label}>
        <CoreText bold>{label}</CoreText>
      </View>
    </CoreInteractive>
  );
}

/**
 * Radii of half the width make both shapes circles. The ring's 2 wide border leaves 16 inside, so
 * the 10 wide dot has a gap of 3 on each side.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12 },
  ring: {
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  dot: { width: 10, height: 10, borderRadius: 5 },
  label: { flex: 1 },
});
