import { ChatMessageActionMenu, LinkConfirmationDialog, useMessageMenu } from '#app/chat-lines';
import { useChannel, useServeChatHandle } from '#app/theatre-session';
import type { ChatSettings } from '../composer';
import { useTheatreChatCoordinationContext } from '../room';
import { ChatViewerCard, useViewerCard } from '../viewer-card';
import { ChatEmoteCard, useEmoteCard } from './emote-card';
import type { TappedGoal } from './notice-taps';
import { useLineTaps } from './use-line-taps';
import type { Replies } from './use-replies';

interface LineActionsInput {
  replies: Replies;
  settings: ChatSettings;
  onPressGoal?(goal: TappedGoal): void;
  onOpenVodederQueue?(caughtMessageId: string): void;
}

/** What presses on chat lines do, and the cards and dialogs that they open. Each action is stable. */
export function useLineActions({ replies, settings, onPressGoal, onOpenVodederQueue }: LineActionsInput) {
  const { chatStore, canSend, viewer } = useTheatreChatCoordinationContext();
  const { openViewerCard, card } = useViewerCard();
  const { openEmoteCard, emoteCard } = useEmoteCard();
  const openThread = replies.thread.onOpenThread;
  const { openMessageMenu, menu } = useMessageMenu(openThread);
  const { taps, linkQuestion } = useLineTaps({
    chatStore,
    channelId: useChannel().id,
    viewerID: viewer.id,
    openViewerCard,
    onPressGoal,
    onOpenVodederQueue,
  });
  useServeChatHandle({ openViewerCard: (login) => openViewerCard({ kind: 'viewer', login }) });

  const onReply = canSend ? replies.replyTo : undefined;
  return {
    actions: { taps, openThread, openMessageMenu, onPressEmote: openEmoteCard, onReply },
    overlays: (
      <>
        <LinkConfirmationDialog {...linkQuestion} />
        <ChatViewerCard
          {...card}
          chatStore={chatStore}
          onReply={onReply}
          showsModerationActions={settings.showModerationActions}
          openURL={taps.openURL}
        />
        <ChatEmoteCard {...emoteCard} openProfile={taps.openProfile} />
        {menu && <ChatMessageActionMenu {...menu} />}
      </>
    ),
  };
}
