import { useCallback, useMemo, useState } from 'react';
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
import { useKeyedState } from '#app/platform';
import { ReportWizard, type ReportWizardProps } from '#app/portal/report';
import { useChannel, useTheatreGift } from '#app/theatre-session';
import { mentionReplacementName, usePendingMentionStore } from '../autocomplete';
import { useCardFollow } from './use-card-follow';

/** Whom a viewer card is about, and the line that led to it. */
export interface ViewerCardTarget {
  kind: 'viewer';
  login: string;
  messageId?: string;
  messageBody?: string;
  /** The line that led to the card, if it is a viewer's message. The transcript may have dropped it since. */
  message?: ChatMessageEvent;
}

export interface ChatViewerCardProps {
  chatStore: ChatStore;
  /** Starts a reply to the message; missing while nobody is signed in. */
  onReply?(target: ReplyTarget): void;
  /** Whether chat already shows every moderator action, including the viewer's own. */
  showsModerationActions: boolean;
  openURL(url: string): void;
}

/** The card that a tap on a name opens. */
export function useViewerCard() {
  // It acts on the chatter in the open channel, so another channel closes it.
  const [target, setTarget] = useKeyedState<ViewerCardTarget | null>(useChannel().login, null);
  const close = useCallback(() => setTarget(null), [setTarget]);
  return { openViewerCard: setTarget, card: { target, close } };
}

type ChatterReport = Omit<ReportWizardProps, 'visible' | 'onClose' | 'onTargetBlocked'>;

interface OpenCardProps extends ChatViewerCardProps {
  target: ViewerCardTarget;
  channelID: string;
  close(): void;
  onReport(report: ChatterReport): void;
}

export function ChatViewerCard({
  target,
  ...props
}: ChatViewerCardProps & ReturnType<typeof useViewerCard>['card']) {
  const { id: channelID } = useChannel();
  // Kept above the card, which has closed by the time the wizard opens.
  const [report, setReport] = useState<ChatterReport | null>(null);
  return (
    <>
      {target && channelID && (
        <OpenCard {...props} target={target} channelID={channelID} onReport={setReport} />
      )}
      {report && <ReportWizard {...report} visible onClose={() => setReport(null)} />}
    </>
  );
}

function OpenCard(props: OpenCardProps) {
  const { target, chatStore, channelID, onReply } = props;
  const { login: channelLogin, displayName: channelName, requireLogin } = useChannel();
  const { login, messageId, messageBody, message: line } = target;
  const { useHighContrastColors } = useChatDisplaySettings();
  const { sharedChatDataByChannelID } = useSharedChatData();
  const source = useSharedChatSourceTag(
    line?.sourceRoomID === channelID ? null : line?.sourceRoomID,
    sharedChatDataByChannelID,
  );
  const { canGift, openGiftSheet } = useTheatreGift();
  const follow = useCardFollow();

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
    ...follow,
    requireLogin,
    openGiftSheet: canGift ? openGiftSheet : undefined,
    mention: ({ displayName, login }) =>
      usePendingMentionStore.getState().setPendingMention(mentionReplacementName(login, displayName)),
    reply:
      line && onReply && isRepliableMessage(line) && !isLocalEchoId(line.id)
        ? () => onReply(messageToReply(line))
        : undefined,
    report: ({ id, displayName }) =>
      props.onReport({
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
