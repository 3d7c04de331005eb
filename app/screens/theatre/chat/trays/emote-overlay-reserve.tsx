import { useWindowDimensions, View } from 'react-native';
import { usePortraitKeyboardHeightAtOpen, usePortraitTrayHeight } from '#app/components/trays';

/** Keeps a portrait tray's height free for the emote overlay. */
export function EmoteOverlayReserve() {
  const trayHeight = usePortraitTrayHeight(usePortraitKeyboardHeightAtOpen());
  const { width, height } = useWindowDimensions();
  return <View style={{ height: width > height ? 0 : trayHeight }} testID="emote-overlay-reserve" />;
}
