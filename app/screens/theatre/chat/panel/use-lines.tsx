import { useQuery } from '@apollo/client/react';
import { type ReactNode, type Ref, useCallback, useMemo } from 'react';
import type { HostInstance } from 'react-native';
import type { ChatEvent } from '#app/chat';
import {
  ChatBadgesLoadingProvider,
  ChatInlineAttachmentMetricsProvider,
  ChatLine,
  type ChatLineHost,
  ChatLineHostContext,
  type ChatLineProps,
  type SharedChatContextValue,
  SharedChatProvider,
} from '#app/chat-lines';
import { hostNavigation } from '#app/host';
import { useSharedChatParticipants } from '#app/moderation/card';
import { activeSharedChatParticipantIDs, SHARED_CHAT_SESSION_QUERY } from '#app/pubsub';
import { useChannel } from '#app/theatre-session';
import { useInstalledExtensionKeys } from '../../extensions';
import { useChatInputData } from '../input-data';
import { useHeldDecisions } from '../moderator';
import { type ChatSettings, useTheatreChatCoordinationContext } from '../room';
import { useTranscriptHold } from '../transcript';
import type { useLineTaps } from './use-line-taps';

type LineTaps = ReturnType<typeof useLineTaps>;

interface LineSurroundingsProps extends Pick<ChatLineHost, 'openThread' | 'openMessageMenu' | 'askToReveal'> {
  settings: ChatSettings;
  /** The lines' tap handlers; left out where lines take no taps. */
  taps?: LineTaps;
  children: ReactNode;
}

/** The line to which a list moves the screen reader, and the ref that receives its view. */
export interface FocusedLine {
  line: ChatEvent;
  ref: Ref<HostInstance>;
}

interface LinesInput extends Pick<ChatLineProps, 'replyContextPlacement' | 'onOpenGifSheet'> {
  taps: LineTaps;
  onPressEmote: ChatLineProps['onPressEmote'];
  onReply: ChatLineProps['onReply'];
  focusedLine?: FocusedLine;
}

const NOBODY: readonly string[] = [];

/** The shared-chat context of this channel. Moderators also see which messages come from the channel itself. */
export function useSharedChat(channelId: string | undefined, isModerator: boolean): SharedChatContextValue {
  const session = useQuery(SHARED_CHAT_SESSION_QUERY, {
    variables: { channelID: channelId ?? '' },
    // Push messages keep the session current only while the channel is open.
    fetchPolicy: 'cache-and-network',
    skip: !channelId,
  });
  const ids = activeSharedChatParticipantIDs(session.data);
  const participants = useSharedChatParticipants(ids ?? NOBODY);
  // While a newcomer's name loads, lines of the other channels keep their marks.
  const data = ids && (participants.data ?? participants.previousData);
  return useMemo(
    () => ({
      sharedChatDataByChannelID: new Map(
        (data?.users ?? []).flatMap((user) => (user ? [[user.id, user]] : [])),
      ),
      viewerCanSeeIdentifiers: isModerator,
      currentChannelID: channelId,
    }),
    [data, isModerator, channelId],
  );
}

/**
 * The providers around every list of lines, and around whatever opens from a line. Their values change only when lines must
 * render again.
 */
export function LineSurroundings({
  settings,
  taps,
  openThread,
  openMessageMenu,
  askToReveal,
  children,
}: LineSurroundingsProps) {
  const { id: channelId, login: channelLogin } = useChannel();
  const { chatStore, viewer, isModerator } = useTheatreChatCoordinationContext();
  const { login, displayName } = viewer;
  const heldMessages = useHeldDecisions();
  const areBadgesLoading = useChatInputData((data) => data.badgesLoading);
  const primaryColorHex = useChatInputData((data) => data.channelPrimaryColorHex);
  // Only the titles: a reward's new price or stock must not re-render the lines.
  const rewardTitles = useChatInputData(
    (data) => new Map([...data.rewardsById].map(([id, { name }]) => [id, name])),
  );
  const highlightRewardId = useChatInputData(
    (data) => [...data.rewardsById].find(([, { isHighlighted }]) => isHighlighted)?.[0],
  );
  const sharedChat = useSharedChat(channelId, isModerator);
  const { chatFiltersEnabled, chatFilterCategories } = settings;
  const host = useMemo<ChatLineHost>(
    () => ({
      channelId: channelId ?? '',
      channelLogin,
      channelPrimaryColorHex: primaryColorHex,
      isCurrentUserModerator: isModerator,
      currentUserLogin: login,
      currentUserDisplayName: displayName ?? undefined,
      chatFilters: chatFiltersEnabled ? chatFilterCategories : undefined,
      openURL: taps?.openURL,
      // Only the host can open a linked clip or video, so without it chat lines show no link card.
      openLinkedMedia: hostNavigation.isAvailable ? taps?.openLinkedMedia : undefined,
      revealBlockedUser: (userId) => chatStore.getState().revealBlockedUser(userId),
      openThread,
      openMessageMenu,
      askToReveal,
      rewardTitleOf: (rewardId) => rewardTitles.get(rewardId),
      highlightRewardId,
      ...(isModerator && heldMessages),
    }),
    [
      chatStore,
      channelId,
      channelLogin,
      primaryColorHex,
      isModerator,
      login,
      displayName,
      chatFiltersEnabled,
      chatFilterCategories,
      taps,
      openThread,
      openMessageMenu,
      askToReveal,
      rewardTitles,
      highlightRewardId,
      heldMessages,
    ],
  );
  return (
    <ChatLineHostContext value={host}>
      <SharedChatProvider value={sharedChat}>
        <ChatBadgesLoadingProvider value={areBadgesLoading}>
          <ChatInlineAttachmentMetricsProvider>{children}</ChatInlineAttachmentMetricsProvider>
        </ChatBadgesLoadingProvider>
      </SharedChatProvider>
    </ChatLineHostContext>
  );
}

/** The renderer of lines that take taps. They need `LineSurroundings`. */
export function useLines(input: LinesInput) {
  const { taps, onPressEmote, onOpenGifSheet, onReply, replyContextPlacement, focusedLine } = input;
  const {
    chatStore,
    viewer: { login },
  } = useTheatreChatCoordinationContext();
  const { hold, release } = useTranscriptHold(chatStore);
  const badgeRegistry = useChatInputData((data) => data.badgeRegistry);
  const installedExtensionKeys = useInstalledExtensionKeys();
  return useCallback(
    (line: ChatEvent) => (
      <ChatLine
        line={line}
        accessibilityFocusRef={focusedLine?.line === line ? focusedLine.ref : undefined}
        badgeRegistry={badgeRegistry}
        installedExtensionKeys={installedExtensionKeys}
        currentUserLogin={login}
        replyContextPlacement={replyContextPlacement}
        onPressUsername={taps.pressUsername}
        onPressEmote={onPressEmote}
        onOpenGifSheet={onOpenGifSheet}
        onReply={onReply}
        onNoticeTap={taps.pressNotice}
        onLongPressPause={hold}
        onLongPressMenuClose={release}
      />
    ),
    [
      badgeRegistry,
      installedExtensionKeys,
      login,
      replyContextPlacement,
      focusedLine,
      onPressEmote,
      onOpenGifSheet,
      onReply,
      taps,
      hold,
      release,
    ],
  );
}
