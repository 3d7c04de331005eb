import { useMemo } from 'react';
import type { ChatGif, ContentCategory } from '#app/chat';
import { ChatCardSheet, ChatDisplaySettingsProvider, type ChatLineProps, GifCard } from '#app/chat-lines';
import { type HostedSheetProps, useOpenSheet } from '#app/components';
import { useChatDisplaySettingsValue } from '../room';
import { ChatEmoteCard } from './emote-card';
import { ChatFilterRevealConfirmationSheet } from './filter-reveal';

const ChatGifSheet = ({ visible, onClose, gif }: HostedSheetProps & { gif: ChatGif }) => (
  <ChatDisplaySettingsProvider value={useChatDisplaySettingsValue()}>
    <ChatCardSheet
      visible={visible}
      onRequestClose={onClose}
      accessibilityLabel={gif.text}
      testID="chat-gif-sheet"
    >
      <GifCard url={gif.url} text={gif.text} />
    </ChatCardSheet>
  </ChatDisplaySettingsProvider>
);

/**
 * Opens the sheets about a part of a line. They lie above the screen, because a rotation replaces the transcript. The
 * functions stay the same if `openProfile` does.
 */
export function useLineSheets(openProfile: (login: string) => void) {
  const openSheet = useOpenSheet();
  return useMemo(() => {
    const onPressEmote: ChatLineProps['onPressEmote'] = (emoteID, token, messageID, authorID) =>
      openSheet(ChatEmoteCard, emoteID, { emoteID, token, messageID, authorID, openProfile });
    return {
      onPressEmote,
      onOpenGifSheet: (gif: ChatGif) => openSheet(ChatGifSheet, gif.url, { gif }),
      askToReveal: (messageId: string, categories: readonly ContentCategory[]) =>
        openSheet(ChatFilterRevealConfirmationSheet, messageId, { messageId, categories }),
    };
  }, [openSheet, openProfile]);
}
