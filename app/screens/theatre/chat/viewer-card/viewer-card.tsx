import { type Dispatch, useMemo } from 'react';
import {
  type ChatMessageEvent,
  type ChatStore,
  isLocalEchoId,
  isRepliableMessage,
  useIsMessageDeleted,
} from '#app/chat';
import {
  MessageBody,
  messageToReply,
  type ReplyTarget,
  useChatDisplaySettings,
  useChatLineHost,
  useSharedChatData,
} from '#app/chat-lines';
import { hostNavigation } from '#app/host';
import {
  ChatViewerCardSheet,
  useSharedChatSourceTag,
  type ViewerCardHost,
  type ViewerCardMessage,
} from '#app/moderation/card';
import { channelState, useChannel, useSetChannelState, useTheatreGift } from '#app/theatre-session';
import { mentionReplacementName, usePendingMentionStore } from '../autocomplete';
import { useOpenChatReport } from '../room';

/** Whom a viewer card is about, and the line that led to it. */
export interface ViewerCardTarget {
  kind: 'viewer';
  login: string;
  messageId?: string;
  messageBody?: string;
  /** The line that led to the card, if it is a viewer's message. The transcript may have dropped it since. */
  message?: ChatMessageEvent;
  /** Starts a reply to the message; missing while nobody is signed in. */
  onReply?(target: ReplyTarget): void;
}

/** Whose card is open. */
export const viewerCard = channelState<ViewerCardTarget | null>(null);

export const useOpenViewerCard = (): Dispatch<ViewerCardTarget> => useSetChannelState(viewerCard);

export interface ChatViewerCardProps {
  target: ViewerCardTarget;
  chatStore: ChatStore;
  channelID: string;
  /** Whether chat already shows every moderator action, including the viewer's own. */
  showsModerationActions: boolean;
  openURL(url: string): void;
  close(): void;
}

/** The card that a tap on a name opens. */
export function ChatViewerCard(props: ChatViewerCardProps) {
  const { target, chatStore, channelID } = props;
  const { login: channelLogin, displayName: channelName, requireLogin } = useChannel();
  const { login, messageId, messageBody, message: line, onReply } = target;
  const openReport = useOpenChatReport();
  const { useHighContrastColors } = useChatDisplaySettings();
  const { sharedChatDataByChannelID } = useSharedChatData();
  const source = useSharedChatSourceTag(
    line?.sourceRoomID === channelID ? null : line?.sourceRoomID,
    sharedChatDataByChannelID,
  );
  const { canGift, openGiftSheet } = useTheatreGift();

  const isDeleted = useIsMessageDeleted(chatStore, messageId);
  const { isCurrentUserModerator } = useChatLineHost();
  // The card doesn't show a message that chat hides.
  const isHidden = isDeleted && !isCurrentUserModerator;
  const message = useMemo<ViewerCardMessage | null>(
    () =>
      messageId && messageBody && !isHidden
        ? {
            id: messageId,
            isDeleted,
            renderBody: (look) => <MessageBody body={messageBody} emotes={line?.emotes ?? []} {...look} />,
          }
        : null,
    [messageId, messageBody, line, isDeleted, isHidden],
  );
  const host: ViewerCardHost = {
    requireLogin,
    openGiftSheet: canGift ? openGiftSheet : undefined,
    mention: ({ displayName, login }) =>
      usePendingMentionStore.getState().setPendingMention(mentionReplacementName(login, displayName)),
    reply:
      line && onReply && isRepliableMessage(line) && !isLocalEchoId(line.id)
        ? () => onReply(messageToReply(line))
        : undefined,
    report: ({ id, displayName }) =>
      openReport({
        targetUserID: id,
        channelDisplayName: displayName,
        contentType: messageId ? 'CHAT_REPORT' : 'USER_REPORT',
        contentID: messageId,
        channelID,
      }),
    openProfile: hostNavigation.isAvailable
      ? (profileLogin) => void hostNavigation.openChannelProfile(profileLogin)
      : undefined,
    openURL: props.openURL,
    postChatNotice: props.showsModerationActions
      ? undefined
      : (text) => chatStore.getState().pushNotice(text),
  };
  return (
    <ChatViewerCardSheet
      login={login}
      author={line}
      message={message}
      source={source}
      channelID={channelID}
      channelLogin={channelLogin}
      channelName={channelName}
      useHighContrastColors={useHighContrastColors}
      chatStore={chatStore}
      host={host}
      onClosed={props.close}
    />
  );
}
