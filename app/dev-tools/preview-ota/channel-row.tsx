/*
 * Draws one preview channel as a radio option with its id, its release and a status text from the
 * caller. It holds no state: the selection, the disabling and the press all come through props.
 */
import { StyleSheet } from 'react-native';
import { CoreInteractive, CoreText, spacing, useTheme } from '#app/components';
import { Note } from '../controls';
import type { PreviewChannel } from './contract';

interface ChannelRowProps extends PreviewChannel {
  statusLabel: string;
  selected: boolean;
  disabled: boolean;
  onPress(): void;
}

export function ChannelRow({ id, releaseId, statusLabel, selected, disabled, onPress }: ChannelRowProps) {
  const { colors, radii } = useTheme();
  return (
    <CoreInteractive
      accessibilityRole="radio"
      accessibilityLabel={`${id}, release ${releaseId}, ${statusLabel}`}
      accessibilityState={{ selected, checked: selected, disabled }}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.row,
        { borderRadius: radii.large, borderColor: selected ? colors.fillBrand : colors.borderBase },
      ]}
      testID={`preview-ota-channel-${id}`}
    >
      <CoreText bold>{id}</CoreText>
      <Note>{`Release ${releaseId}`}</Note>
      <Note>{statusLabel}</Note>
    </CoreInteractive>
  );
}

/**
 * The border is 2 wide whether or not the row is selected and only its colour changes, so
 * selecting a row doesn't move its content.
 */
const styles = StyleSheet.create({
  row: { paddingHorizontal: spacing.s0150, paddingVertical: spacing.s0100, borderWidth: 2 },
});
