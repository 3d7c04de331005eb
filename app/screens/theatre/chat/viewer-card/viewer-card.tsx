import { useCallback, useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import {
  type ChatEmoteRange,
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
import { defineMessages } from '#app/components';
import { hostNavigation } from '#app/host';
import { ChatViewerCardSheet, useSharedChatSourceTag, type ViewerCardHost } from '#app/moderation/card';
import { clock } from '#app/platform';
import { useChannel, useTheatreGift } from '#app/theatre-session';
import { mentionReplacementName, usePendingMentionStore } from '../autocomplete';
import { openReportPage } from './report-page';
import { useCardFollow } from './use-card-follow';

const messages = defineMessages({
  report: { id: 'ViewerCard.reportTitle', defaultMessage: 'Report {name}' },
});

/** Whom a viewer card is about, and the message that led to it. */
export interface ViewerCardTarget {
  kind: 'viewer';
  login: string;
  messageId?: string;
  messageBody?: string;
  /** Another channel's, when chats are shared. */
  sourceRoomID?: string;
  messageEmotes?: readonly ChatEmoteRange[];
}

export interface ChatViewerCardProps {
  chatStore: ChatStore;
  /** Missing while nobody is signed in. */
  onReply?(target: ReplyTarget): void;
  /** The chat tells of everything that moderators do, the viewer's own actions among it. */
  showsModerationActions: boolean;
  openURL(url: string): void;
}

/** The card that a tap on a name opens. */
export function useViewerCard() {
  const [target, setTarget] = useState<ViewerCardTarget | null>(null);
  const close = useCallback(() => setTarget(null), []);
  return { openViewerCard: setTarget, card: { target, close } };
}

type OpenCardProps = ChatViewerCardProps & { target: ViewerCardTarget; close(): void; channelID: string };

export function ChatViewerCard({
  target,
  ...props
}: ChatViewerCardProps & ReturnType<typeof useViewerCard>['card']) {
  const { id: channelID } = useChannel();
  return target && channelID ? <OpenCard {...props} target={target} channelID={channelID} /> : null;
}

function OpenCard(props: OpenCardProps) {
  const { target, chatStore, channelID, onReply } = props;
  const { login: channelLogin, displayName: channelName, requireLogin } = useChannel();
  const { login, messageId, messageBody, messageEmotes, sourceRoomID } = target;
  const { formatMessage } = useIntl();
  const { useHighContrastColors } = useChatDisplaySettings();
  const { sharedChatDataByChannelID } = useSharedChatData();
  const source = useSharedChatSourceTag(
    sourceRoomID === channelID ? null : sourceRoomID,
    sharedChatDataByChannelID,
  );
  const { canGift, openGiftSheet } = useTheatreGift();
  const follow = useCardFollow();
  // Chat goes on meanwhile, and may have dropped the message by the time that it is answered.
  const [line] = useState(() => {
    const found = chatStore.getState().lines.find((entry) => entry.line.id === messageId)?.line;
    return found && isRepliableMessage(found) ? found : null;
  });

  const isDeleted = useIsMessageDeleted(chatStore, messageId);
  const { isCurrentUserModerator } = useChatLineHost();
  // What the chat hides, the card doesn't tell either.
  const isHidden = isDeleted && !isCurrentUserModerator;
  const message = useMemo(
    () =>
      messageId && messageBody && !isHidden
        ? {
            id: messageId,
            isDeleted,
            renderBody: ({ strikethrough }: { strikethrough: boolean }) => (
              <MessageBody body={messageBody} emotes={messageEmotes ?? []} strikethrough={strikethrough} />
            ),
          }
        : null,
    [messageId, messageBody, messageEmotes, isDeleted, isHidden],
  );
  // A moment later: the sheet takes the focus with it.
  const afterwards = (action: () => void) => void clock().requestFrame(action);
  const host: ViewerCardHost = {
    ...follow,
    requireLogin,
    openGiftSheet: canGift ? openGiftSheet : undefined,
    mention: ({ displayName, login }) =>
      afterwards(() =>
        usePendingMentionStore.getState().setPendingMention(mentionReplacementName(login, displayName)),
      ),
    reply:
      line && onReply && !isLocalEchoId(line.id)
        ? () => afterwards(() => onReply(messageToReply(line)))
        : undefined,
    report: ({ displayName }) =>
      openReportPage(
        { authorLogin: login, channelID, messageID: messageId },
        formatMessage(messages.report, { name: displayName }),
      ),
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
      host={host}
      onClosed={props.close}
    />
  );
}
