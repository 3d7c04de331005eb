import { useCallback, useMemo } from 'react';
import type { ChatEvent, ChatStore } from '../../../../chat';
import type { ChatSettings } from '../composer';
import { ChatLine, type ChatLineHost, type ChatLineProps, useChannelBadges } from '../lines';
import { useTranscriptHold } from '../transcript';
import { useHeldMessages } from './use-held-messages';
import type { useLineTaps } from './use-line-taps';

interface LinesInput extends Pick<ChatLineHost, 'openThread' | 'openMessageMenu'> {
  chatStore: ChatStore;
  channelLogin: string;
  channelID: string | undefined;
  viewer: { id?: string; login?: string; displayName?: string | null };
  isModerator: boolean;
  settings: ChatSettings;
  taps: ReturnType<typeof useLineTaps>['taps'];
  onPressUsername: ChatLineProps['onPressUsername'];
  onReply: ChatLineProps['onReply'];
}

/** How lines are drawn here, and what they can ask of the chat. Both change only when the lines must. */
export function useLines(input: LinesInput) {
  const { chatStore, channelLogin, channelID, viewer, isModerator, settings, taps } = input;
  const { openThread, openMessageMenu, onPressUsername, onReply } = input;
  const { login, displayName } = viewer;
  const { hold, release } = useTranscriptHold(chatStore);
  const heldMessages = useHeldMessages({ channelLogin, channelID, viewerID: viewer.id });
  const { badgeRegistry, primaryColorHex } = useChannelBadges(channelLogin);
  const { chatFiltersEnabled, chatFilterCategories } = settings;
  const host = useMemo<ChatLineHost>(
    () => ({
      channelId: channelID ?? '',
      channelLogin,
      channelPrimaryColorHex: primaryColorHex,
      isCurrentUserModerator: isModerator,
      currentUserDisplayName: displayName ?? undefined,
      chatFilters: chatFiltersEnabled ? chatFilterCategories : undefined,
      openURL: taps.openURL,
      revealBlockedUser: (userId) => chatStore.getState().revealBlockedUser(userId),
      openThread,
      openMessageMenu,
      ...(isModerator && heldMessages),
    }),
    [
      chatStore,
      channelID,
      channelLogin,
      primaryColorHex,
      isModerator,
      displayName,
      chatFiltersEnabled,
      chatFilterCategories,
      taps,
      openThread,
      openMessageMenu,
      heldMessages,
    ],
  );
  const renderLine = useCallback(
    (line: ChatEvent) => (
      <ChatLine
        line={line}
        badgeRegistry={badgeRegistry}
        currentUserLogin={login}
        onPressUsername={onPressUsername}
        onReply={onReply}
        onNoticeTap={taps.pressNotice}
        onLongPressPause={hold}
        onLongPressMenuClose={release}
      />
    ),
    [badgeRegistry, login, onPressUsername, onReply, taps, hold, release],
  );
  return { host, renderLine };
}
