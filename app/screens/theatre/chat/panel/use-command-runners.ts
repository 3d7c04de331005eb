import { buildChatIgnoreProps } from '#app/moderation/block';
import { useChatModerationCommands } from '#app/moderation/commands';
import { useLatestRef, usePlatformOrNull } from '#app/platform';
import { useChannel, useChatHandle } from '#app/theatre-session';
import {
  useAnnouncementCommand,
  useBlockCommands,
  useCostreamCommands,
  useMarkerCommand,
  useRosterCommands,
  useShoutoutCommand,
  useSyncedColorCommand,
  useUserCardCommand,
  useVoteCommand,
  useWhisperCommand,
} from '../commands/runners';
import type { ChatCommandActions, ChatSettings } from '../composer';
import { useTheatreChatCoordinationContext } from '../room';

/** Joins all command runners. A notice goes to the chat in which its command was typed. */
export function useCommandRunners({ usernameColor, showModerationActions }: ChatSettings) {
  const { id: channelID, login: channelLogin } = useChannel();
  const { chatStore, canSend, viewer, standing, isModerator } = useTheatreChatCoordinationContext();
  const { openViewerCard } = useChatHandle();
  const analytics = usePlatformOrNull()?.analytics;
  const latest = useLatestRef({ channelLogin, isFeedLive: isModerator && showModerationActions });
  const { pushNotice, send, setSelfColor } = chatStore.getState();
  const onNotice = (text: string) => pushNotice(text);

  const { handleColor } = useSyncedColorCommand({ usernameColor, canSend, syncChatColor: setSelfColor });
  const block = useBlockCommands({
    currentUserLogin: viewer.login,
    trackIgnore: (target) =>
      analytics?.track('chat_ignore_client', buildChatIgnoreProps('chat_command', viewer, target)),
  });
  const { handleUserCard } = useUserCardCommand({
    openViewerCard(login) {
      // The viewer may have changed channel during the lookup.
      if (latest.current.channelLogin === channelLogin) openViewerCard(login);
    },
  });
  const { handleListMods, handleListVips } = useRosterCommands({ channelLogin });
  const { handleAnnounce } = useAnnouncementCommand({ channelID });
  const { handleMarker } = useMarkerCommand({ channelLogin });
  const { handleWhisper } = useWhisperCommand({ currentUserID: viewer.id, userLogin: viewer.login });
  const { handleCostream, handleCostreamEnd } = useCostreamCommands({ channelID, channelLogin });
  const { handleShoutout } = useShoutoutCommand({ channelID });
  const { handleVote } = useVoteCommand({ channelID, currentUserID: viewer.id });
  const { onModeration } = useChatModerationCommands({
    channelID: channelID ?? '',
    channelLogin,
    currentUserID: viewer.id,
    currentUserLogin: viewer.login,
    isCurrentUserModerator: isModerator,
    isCurrentUserEditor: standing.isCurrentUserEditor,
    isModeratorActionFeedLive: () => latest.current.isFeedLive,
    send,
    onError: onNotice,
    onInfo: onNotice,
    onSuccess: onNotice,
  });

  const withNotice =
    <Args extends unknown[]>(handle: (...args: Args) => Promise<string | null>) =>
    async (...args: Args) => {
      const notice = await handle(...args);
      if (notice !== null) onNotice(notice);
    };
  const commandActions: ChatCommandActions = {
    onNotice,
    onModeration,
    async onColor(color) {
      const { notice, chatColor } = await handleColor(color);
      onNotice(notice);
      return chatColor;
    },
    onBlock: withNotice(block.handleBlock),
    onUnblock: withNotice(block.handleUnblock),
    onUser: withNotice(handleUserCard),
    onListMods: withNotice(handleListMods),
    onListVips: withNotice(handleListVips),
    onAnnounce: withNotice(handleAnnounce),
    onMarker: withNotice(handleMarker),
    onCostream: withNotice(handleCostream),
    onCostreamEnd: withNotice(handleCostreamEnd),
    onWhisper: withNotice(handleWhisper),
    onShoutout: withNotice(handleShoutout),
    onVote: withNotice(handleVote),
  };
  const blockDialog = {
    pending: block.pendingConfirmation,
    onConfirm: block.confirmPending,
    onCancel: block.cancelPending,
  };
  return { commandActions, blockDialog };
}
