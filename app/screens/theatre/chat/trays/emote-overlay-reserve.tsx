import { useWindowDimensions, View } from 'react-native';
import { resolvePortraitTrayHeight, usePortraitKeyboardHeightAtOpen } from '#app/components/trays';

/** Keeps a portrait tray's height free for the emote overlay. */
export function EmoteOverlayReserve() {
  const keyboardHeight = usePortraitKeyboardHeightAtOpen();
  const window = useWindowDimensions();
  const height = window.width > window.height ? 0 : resolvePortraitTrayHeight(window.height, keyboardHeight);
  return <View style={{ height }} testID="emote-overlay-reserve" />;
}
