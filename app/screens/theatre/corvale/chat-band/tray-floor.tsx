import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheatreSelector } from '#app/theatre-session';

/**
 * Covers the video between an open tray and the screen's lower edge, where the tray leaves room for the home indicator. `color`
 * is the tray's.
 */
export function TrayFloor({ color }: { color: string }) {
  const isTrayOpen = useTheatreSelector((state) => state.isChatTrayOpen);
  const { bottom } = useSafeAreaInsets();
  if (!isTrayOpen) return null;
  return (
    <View
      pointerEvents="none"
      style={{
        position: 'absolute',
        left: 0,
        right: 0,
        bottom: 0,
        height: bottom,
        backgroundColor: color,
      }}
      testID="corvale-tray-floor"
    />
  );
}
