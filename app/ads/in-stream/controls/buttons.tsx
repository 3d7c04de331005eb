import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages, IconAngleDown, IconRotateDevice, OverlayIconButton } from '#app/components';
import { type CornerOptions, useControlsCornerOffsets } from './corner-offsets';

const messages = defineMessages({
  minimize: { id: 'TheatreAd.minimize', defaultMessage: 'Minimize' },
  rotate: { id: 'PlayerControls.rotate', defaultMessage: 'Rotate Screen' },
});

interface MinimizeButtonProps extends CornerOptions {
  onPress(): void;
  testID?: string;
}

export function TheatreAdMinimizeButton(props: MinimizeButtonProps) {
  const { onPress, testID = 'player-controls-back', ...corner } = props;
  const label = useIntl().formatMessage(messages.minimize);
  const offsets = useControlsCornerOffsets('top-left', corner);
  return (
    <View style={[styles.layer, offsets]} pointerEvents="box-none" testID={`${testID}-layer`}>
      <OverlayIconButton icon={IconAngleDown} label={label} onPress={onPress} testID={testID} />
    </View>
  );
}

export function RotateScreenButton({ onPress, testID }: { onPress?: () => void; testID: string }) {
  const label = useIntl().formatMessage(messages.rotate);
  if (!onPress) return null;
  return <OverlayIconButton icon={IconRotateDevice} label={label} onPress={onPress} testID={testID} />;
}

const styles = StyleSheet.create({ layer: { position: 'absolute' } });
