/*
 * Layers a button that fills the box over a short list of recent chat lines, all inside a drag
 * area. A tap expands the chat, while a drag moves the box and pauses the pacing of the lines
 * through `isPaused`. The lines come from the shared chat store by way of the pacing hook and are
 * drawn by the same `ChatLine` for each entry, with providers setting their emphasis, length and
 * padding.
 */
import { memo, useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  ChatLine,
  ChatLineEmphasisProvider,
  ChatLineMaxLinesProvider,
  ChatRowHorizontalPaddingProvider,
  COLLAPSED_CHAT_LINE_MAX_LINES,
  OVER_MEDIA_EMPHASIS,
} from '#app/chat-lines';
import { CoreInteractive, CoreText, spacing } from '#app/components';
import { useChatInputData } from '../chat/input-data';
import { LineSurroundings } from '../chat/panel';
import { useChatSettings, useTheatreChatCoordinationContext } from '../chat/room';
import { useInstalledExtensionKeys } from '../extensions';
import { type BoxDrag, DragArea } from './drag';
import { messages } from './messages';
import { useOneChatMessagePacing } from './use-message-pacing';

/** The overlay's small form: a few paced lines. The whole box is one button, and can be dragged. */
export function CollapsedChat({ drag, onExpand }: { drag: BoxDrag; onExpand(): void }) {
  const { formatMessage } = useIntl();
  // The button comes after the lines, so it lies on top and takes the taps. `collapsable={false}`
  // keeps the wrapper as a real native view, to which the gesture detector can attach.
  return (
    <DragArea drag={drag}>
      <View style={styles.fill} collapsable={false}>
        <PacedLines isPaused={drag.isDragging} />
        <CoreInteractive
          style={StyleSheet.absoluteFill}
          accessibilityRole="button"
          accessibilityLabel={formatMessage(messages.expand)}
          onPress={onExpand}
          testID="one-chat-expand"
        />
      </View>
    </DragArea>
  );
}

/**
 * `drag` is a new object on each render of its owner, so only the boolean is passed down. With
 * `memo`, the list then skips renders of its parent in which `isPaused` stays the same.
 */
const PacedLines = memo(function PacedLines({ isPaused }: { isPaused: boolean }) {
  const { formatMessage } = useIntl();
  const { chatStore, viewer } = useTheatreChatCoordinationContext();
  const installedExtensionKeys = useInstalledExtensionKeys();
  const settings = useChatSettings();
  const badgeRegistry = useChatInputData((data) => data.badgeRegistry);
  // Pacing gets the viewer's login as well as the store, and stops while the box is being dragged.
  const entries = useOneChatMessagePacing({ chatStore, currentUserLogin: viewer.login, isPaused });
  // The last view of this chat may have been left scrolled up, or hidden.
  useEffect(() => {
    // `getState` reads the setters without subscribing. The effect runs on mount and again if the
    // store is replaced, not when lines arrive.
    const { setPaused, setChatHidden } = chatStore.getState();
    setPaused(false);
    setChatHidden(false);
  }, [chatStore]);
  // The placeholder shows only while `entries` is empty, so the box has a visible label before the
  // first line comes through.
  return (
    <LineSurroundings settings={settings}>
      <ChatLineEmphasisProvider value={OVER_MEDIA_EMPHASIS}>
        <ChatLineMaxLinesProvider value={COLLAPSED_CHAT_LINE_MAX_LINES}>
          <ChatRowHorizontalPaddingProvider value={spacing.s0100}>
            <View style={styles.lines} testID="one-chat-collapsed">
              {entries.map(({ key, line }) => (
                <ChatLine
                  key={key}
                  line={line}
                  badgeRegistry={badgeRegistry}
                  installedExtensionKeys={installedExtensionKeys}
                  currentUserLogin={viewer.login}
                  replyContextPlacement="inline"
                />
              ))}
              {entries.length === 0 && (
                <View style={styles.empty}>
                  <CoreText overMediaShadow>{formatMessage(messages.chat)}</CoreText>
                </View>
              )}
            </View>
          </ChatRowHorizontalPaddingProvider>
        </ChatLineMaxLinesProvider>
      </ChatLineEmphasisProvider>
    </LineSurroundings>
  );
});

/**
 * `lines` is pinned to the bottom without a top, which lets its height follow its content. It
 * ignores touches, leaving them to the button.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  // Grows upwards; the box clips the oldest lines.
  lines: { position: 'absolute', left: 0, right: 0, bottom: spacing.s0050, pointerEvents: 'none' },
  empty: { padding: spacing.s0100 },
});
