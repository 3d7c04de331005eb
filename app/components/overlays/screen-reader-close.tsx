import { useIntl } from 'react-intl';
import { Platform, StyleSheet, View } from 'react-native';
import { MINIMUM_HIT_AREA, PRESS_ACTIONS } from '../core';
import { messages } from './messages';

/**
 * Closes a layer for a phone's screen reader, which can't press beside it. Place it last in the layer, so that the
 * layer's name and content are read first. It takes no touches.
 */
export function ScreenReaderClose({ onPress }: { onPress(): void }) {
  const { formatMessage } = useIntl();
  // In a browser, Escape closes the layer.
  if (Platform.OS === 'web') return null;
  return (
    <View
      accessible
      accessibilityRole="button"
      accessibilityLabel={formatMessage(messages.close)}
      accessibilityActions={PRESS_ACTIONS}
      onAccessibilityAction={onPress}
      onAccessibilityTap={onPress}
      pointerEvents="none"
      style={styles.atEnd}
    />
  );
}

const styles = StyleSheet.create({
  atEnd: { position: 'absolute', left: 0, right: 0, bottom: 0, height: MINIMUM_HIT_AREA },
});
