import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { isRightToLeft } from '#app/platform';
import { oneChatOverlayIsOnRight } from '#app/settings';
import { useStorage } from '#app/storage';

const BUTTON_ROW_HEIGHT = 56;
const CHAT_BOX_SHARE = '35%';

/** Fills the part of the video that the chat overlay's box and its row of buttons leave free. */
export function ClearOfChatOverlay({ children }: { children: ReactNode }) {
  const isBoxAtEnd = useStorage(oneChatOverlayIsOnRight).value !== isRightToLeft();
  return <View style={[styles.area, isBoxAtEnd ? styles.beforeBox : styles.afterBox]}>{children}</View>;
}

const styles = StyleSheet.create({
  area: { position: 'absolute', top: 0, bottom: BUTTON_ROW_HEIGHT, pointerEvents: 'box-none' },
  beforeBox: { start: 0, end: CHAT_BOX_SHARE },
  afterBox: { start: CHAT_BOX_SHARE, end: 0 },
});
