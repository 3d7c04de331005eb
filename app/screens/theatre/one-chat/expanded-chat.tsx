/*
 * Puts a draggable header above either the full transcript or, for a banned viewer, a notice in
 * its place. `useOverlayLineActions` is the hub: its actions go both to the line renderer and to
 * the surroundings, its tap handlers to the transcript, and its menu is drawn last. The chat store
 * from the coordination context feeds the list and the opening focus. Leaving goes through the
 * callbacks from the parent, either back to the small form or into the column.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { ChatLineTapProvider, type ReplyTarget } from '#app/chat-lines';
import { CoreText, IconAngleDown, IconButton, IconRightColumnOpen, spacing } from '#app/components';
import { useChannel } from '#app/theatre-session';
import { useShowsBridgeLine } from '../chat/moderator';
import { LineSurroundings, useLines, ViewerBan } from '../chat/panel';
import { useIsViewerBanned } from '../chat/restrictions/sheet';
import { useChatSettings, useTheatreChatCoordinationContext } from '../chat/room';
import { ChatMessageList } from '../chat/transcript';
import { type BoxDrag, DragArea } from './drag';
import { messages } from './messages';
import { useOpeningFocus } from './use-opening-focus';
import { useOverlayLineActions } from './use-overlay-line-actions';

/** The ways from the overlay into the chat column. Keep them stable: lines re-render when they change. */
export interface ColumnHandoffs {
  /**
   * Reaches the lines as `onReply`, so a reply begun here carries its target into the column.
   */
  onReplyInColumnChat(target: ReplyTarget): void;
  onEnterColumnChat(): void;
}

interface ExpandedChatProps extends ColumnHandoffs {
  /**
   * Given to the header's `DragArea` alone, which leaves vertical movement over the transcript
   * free for scrolling.
   */
  drag: BoxDrag;
  onCollapse(): void;
}

/** The overlay's large form: the whole transcript, dragged by its header. */
export function ExpandedChat(props: ExpandedChatProps) {
  const { drag, onCollapse } = props;
  const { formatMessage } = useIntl();
  const channelId = useChannel().id;
  const { chatStore } = useTheatreChatCoordinationContext();
  const settings = useChatSettings();
  // Takes both ways out of this form, since an action on a line may need to collapse the overlay
  // or hand a reply to the column.
  const lines = useOverlayLineActions({ onCollapse, onReply: props.onReplyInColumnChat });
  // The same actions are spread here and on `LineSurroundings` below. Change them together, or a
  // line and its surroundings would act differently.
  const renderLine = useLines({
    ...lines.actions,
    replyContextPlacement: 'inline',
    focusedLine: useOpeningFocus(chatStore),
  });
  const showsBridgeLine = useShowsBridgeLine(settings);
  // A ban swaps only the transcript. The header stays, so the viewer can still collapse the box or
  // go to the column.
  const isBanned = useIsViewerBanned();

  return (
    <LineSurroundings {...lines.actions} settings={settings}>
      <DragArea drag={drag}>
        <View style={styles.header} collapsable={false} testID="one-chat-header">
          <View style={styles.title}>
            <CoreText bold accessibilityRole="header">
              {formatMessage(messages.chat)}
            </CoreText>
          </View>
          <IconButton
            icon={<IconRightColumnOpen size={20} />}
            accessibilityLabel={formatMessage(messages.column)}
            onPress={props.onEnterColumnChat}
            testID="one-chat-column"
          />
          <IconButton
            icon={<IconAngleDown size={20} />}
            accessibilityLabel={formatMessage(messages.collapse)}
            onPress={onCollapse}
            testID="one-chat-collapse"
          />
        </View>
      </DragArea>
      {isBanned ? (
        <ViewerBan hasHeading />
      ) : (
        <ChatLineTapProvider value={lines.requestCollapse}>
          <ChatMessageList
            chatStore={chatStore}
            channelID={channelId}
            renderLine={renderLine}
            showsBridgeLine={showsBridgeLine}
            onTranscriptTap={lines.onBackgroundTap}
            rowHorizontalPadding={spacing.s0100}
            bottomAnchored
          />
        </ChatLineTapProvider>
      )}
      {lines.menu}
    </LineSurroundings>
  );
}

/**
 * The title's `flex: 1` pushes both buttons to the end of the row. `userSelect: 'none'` stops a
 * drag across the header from selecting its text.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', paddingStart: spacing.s0100, userSelect: 'none' },
  title: { flex: 1 },
});
