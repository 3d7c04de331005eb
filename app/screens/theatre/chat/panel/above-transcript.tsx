import { type ReactNode, useCallback } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ChatEvent } from '#app/chat';
import { selectAwaitsChoice, selectHasRaid, useMaybeHighlightSelector } from '#app/community/highlights';
import { PinnedChatHostProvider } from '#app/community/highlights/pinned-chat/model';
import { usePinnedChatHostValue } from '#app/moderation/actions';
import { useChannel, useChatHandle } from '#app/theatre-session';
import { KEEP_FOCUS } from '../autocomplete';
import { InputSurfaceSlot, useInputSurfaceSelector } from '../input';
import { useChatInputData } from '../input-data';
import { useTheatreChatCoordinationContext } from '../room';

interface AboveTranscriptProps {
  onOpenThread(line: ChatEvent): void;
  /** Whether the children stay while the viewer types, and make way by themselves. */
  staysWhileTyping?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * The panel's top slot, with what a pinned message's card needs of the chat. The keyboard and the trays hide it, but not
 * during a raid: the raid would take viewers along who never saw that they can stay. Nor during a poll or a prediction, which
 * can be over before somebody who chats a lot closes the keyboard.
 */
export function AboveTranscript({ onOpenThread, staysWhileTyping, style, children }: AboveTranscriptProps) {
  const channel = useChannel();
  const { chatStore, canSend, viewer, isModerator } = useTheatreChatCoordinationContext();
  const onOpenReplyThread = useCallback(
    (message: ChatEvent) => {
      // The transcript's line knows more of its thread, but a pin often outlives it.
      const entry = chatStore.getState().lines.find(({ line }) => line.id === message.id);
      onOpenThread(entry?.line ?? message);
    },
    [chatStore, onOpenThread],
  );
  const host = usePinnedChatHostValue({
    channelID: channel.id,
    channelLogin: channel.login,
    isLoggedIn: canSend,
    isCurrentUserModerator: isModerator,
    currentUserID: viewer.id,
    currentUserLogin: viewer.login,
    currentUserDisplayName: viewer.displayName ?? undefined,
    badgeRegistry: useChatInputData((data) => data.badgeRegistry),
    onOpenViewerCard: useChatHandle().openViewerCard,
    onOpenReplyThread,
  });
  const hasRaid = useMaybeHighlightSelector(selectHasRaid) === true;
  const hasQuestion = useMaybeHighlightSelector(selectAwaitsChoice) === true;
  const isTyping = useInputSurfaceSelector((state) => state.inputSurfaceOpen);
  return (
    <View style={[styles.raised, style]} {...(isTyping && KEEP_FOCUS)}>
      <InputSurfaceSlot hidesForInputSurface={!hasRaid && !hasQuestion && !staysWhileTyping} style={style}>
        <PinnedChatHostProvider value={host}>{children}</PinnedChatHostProvider>
      </InputSurfaceSlot>
    </View>
  );
}

// Page dots, pills and a card's art overhang the transcript.
const styles = StyleSheet.create({ raised: { zIndex: 1 } });
