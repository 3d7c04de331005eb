import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { darkTheme, ThemeProvider } from '#app/components';
import { noop } from '#app/platform';
import { oneChatOverlayDragPosition, oneChatOverlayIsOnRight } from '#app/settings';
import { useStorage } from '#app/storage';
import { type Size, useChannel } from '#app/theatre-session';
import { ChatRoomProvider } from '../chat/panel';
import { useServeChatSettings } from '../chat/settings-sheet';
import { OneChatOverlay, type OneChatOverlayProps } from './overlay';

/**
 * Chat over the video. It shares the theatre's chat store, and feeds it (block list, roles) in place of the hidden
 * panel.
 */
export function OneChatOverlayHost(props: OneChatOverlayProps) {
  const { login, viewer } = useChannel();
  const isSideKnown = useStorage(oneChatOverlayIsOnRight).isSettled;
  const isPositionKnown = useStorage(oneChatOverlayDragPosition).isSettled;
  const [stage, setStage] = useState<Size | null>(null);
  // They change these lines, too, and the panel with its button is hidden.
  useServeChatSettings({ onOpen: noop, sections: null });
  return (
    <View
      style={styles.stage}
      onLayout={({ nativeEvent }) => setStage(nativeEvent.layout)}
      testID={props.testID}
    >
      <ChatRoomProvider>
        <ThemeProvider theme={darkTheme}>
          {/* Waits for the stored place, so that the box doesn't slide there from the default. */}
          {stage && isSideKnown && isPositionKnown && (
            <OneChatOverlay key={`${login}/${viewer.login}`} {...props} stage={stage} />
          )}
        </ThemeProvider>
      </ChatRoomProvider>
    </View>
  );
}

const styles = StyleSheet.create({ stage: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' } });
