import { StyleSheet } from 'react-native';
import { CoreInteractive, CoreText, spacing, useTheme } from '#app/components';

interface OptionButtonProps {
  label: string;
  selected: boolean;
  onPress(): void;
  testID: string;
}

export function OptionButton({ label, selected, onPress, testID }: OptionButtonProps) {
  const { colors, radii } = useTheme();
  const backgroundColor = selected ? colors.backgroundMessageHighlighted : colors.backgroundElevation2;
  return (
    <CoreInteractive
      accessibilityRole="radio"
      accessibilityLabel={label}
      accessibilityState={{ selected, checked: selected }}
      onPress={onPress}
      style={({ pressed }) => [
        styles.option,
        { backgroundColor, borderRadius: radii.large },
        pressed && styles.pressed,
      ]}
      testID={testID}
    >
      <CoreText>{`${selected ? '●' : '○'} ${label}`}</CoreText>
    </CoreInteractive>
  );
}

const styles = StyleSheet.create({
  option: { justifyContent: 'center', minHeight: 40, paddingHorizontal: spacing.s0150 },
  pressed: { opacity: 0.7 },
});
