import { StyleSheet, View } from 'react-native';
import { useTheme } from '#app/components';

const BUTTON_SIZES = { small: 32, default: 40 };
const ICON_SIZE = 24;
/** How far the dot reaches beyond the icon's corner. */
const OVERHANG = 3.5;

const styles = StyleSheet.create({
  dot: { position: 'absolute', width: 8, height: 8, borderRadius: 4, pointerEvents: 'none' },
});

interface UnopenedChestBadgeProps {
  count: number;
  buttonSize?: keyof typeof BUTTON_SIZES;
  testID?: string;
}

/** A dot on the emote picker's button while the viewer has unopened emote chests. */
export function UnopenedChestBadge({
  count,
  buttonSize = 'default',
  testID = 'emote-picker-chest-badge',
}: UnopenedChestBadgeProps) {
  const backgroundColor = useTheme().colors.borderFirstTimeChatter;
  if (!(Number.isFinite(count) && count >= 1)) return null;
  const offset = (BUTTON_SIZES[buttonSize] - ICON_SIZE) / 2 - OVERHANG;
  return (
    <View style={[styles.dot, { top: offset, end: offset, backgroundColor }]} aria-hidden testID={testID} />
  );
}
