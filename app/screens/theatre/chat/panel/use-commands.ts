import { useMemo } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { useChatModerationCommands } from '#app/moderation/commands';
import { useLatestRef } from '#app/platform';
import { getStorageValue } from '#app/storage';
import { useChannel, useChatHandle } from '#app/theatre-session';
import {
  type AutocompleteProvider,
  buildViewerCommands,
  type ChatCommand,
  type ChatCommandPermissionLevel,
  chatterLookupOf,
  createCommandProvider,
  createEmoteProvider,
  createMentionProvider,
  determineCommandPermissionLevel,
  useChatCommandModPermissions,
} from '../autocomplete';
import { buildCommandHelpNotice, resolveCommandUsageNotice } from '../commands';
import {
  useAnnouncementCommand,
  useBlockCommands,
  useColorCommand,
  useCostreamCommands,
  useMarkerCommand,
  useRosterCommands,
  useShoutoutCommand,
  useUserCardCommand,
  useVoteCommand,
  useWhisperCommand,
} from '../commands/runners';
import type { ChatCommandActions, ChatCommandHelp } from '../composer';
import { useChatInputData } from '../input-data';
import { showsModerationActions, useTheatreChatCoordinationContext } from '../room';

/** Formats all commands at the first call: few viewers ever type one. */
function createCommandReader(intl: IntlShape): () => readonly ChatCommand[] {
  let commands: readonly ChatCommand[] | null = null;
  return () => {
    commands ??= buildViewerCommands(intl);
    return commands;
  };
}

/** The viewer's commands in this channel: suggestions, help and runners. */
export function useCommands() {
  const { id: channelId, login: channelLogin, viewer } = useChannel();
  const { standing } = useTheatreChatCoordinationContext();
  const intl = useIntl();
  const readCommands = useMemo(() => createCommandReader(intl), [intl]);
  const { isCurrentUserEditor, isCurrentUserModerator, isCurrentUserVIP } = standing;
  const permissionLevel: ChatCommandPermissionLevel = determineCommandPermissionLevel({
    userLogin: viewer.login,
    channelLogin,
    isCurrentUserModerator,
    isCurrentUserVIP,
  });
  const chatCommandPermissions = useChatCommandModPermissions(channelId, isCurrentUserModerator);
  const commandProvider = useMemo(
    () =>
      createCommandProvider(readCommands, { permissionLevel, isCurrentUserEditor, chatCommandPermissions }),
    [readCommands, permissionLevel, isCurrentUserEditor, chatCommandPermissions],
  );
  const commandHelp = useMemo<ChatCommandHelp>(
    () => ({
      explain: (name) =>
        buildCommandHelpNotice(
          intl,
          readCommands(),
          permissionLevel,
          isCurrentUserEditor,
          name,
          chatCommandPermissions,
        ),
      explainUsage: (name, usage) => resolveCommandUsageNotice(intl, readCommands(), name, usage),
    }),
    [intl, readCommands, permissionLevel, isCurrentUserEditor, chatCommandPermissions],
  );
  return { commandProvider, commandHelp, commandActions: useCommandRunners() };
}

/** Joins all command runners. A notice goes to the chat in which its command was typed. */
function useCommandRunners(): ChatCommandActions {
  const { id: channelID, login: channelLogin } = useChannel();
  const { chatStore, viewer, standing, isModerator } = useTheatreChatCoordinationContext();
  const { openViewerCard } = useChatHandle();
  const latest = useLatestRef({ channelLogin, isModerator });
  const { pushNotice, send, setSelfColor } = chatStore.getState();
  const onNotice = (text: string) => pushNotice(text);

  const { handleColor } = useColorCommand({ syncChatColor: setSelfColor });
  const { handleBlock, handleUnblock } = useBlockCommands({ currentUserLogin: viewer.login });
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
    isModeratorActionFeedLive: () => latest.current.isModerator && getStorageValue(showsModerationActions),
    send,
    onError: onNotice,
    onInfo: onNotice,
    onSuccess: onNotice,
  });

  const withNotice =
    <Args extends unknown[]>(handle: (...args: Args) => Promise<string | null>) =>
    async (...args: Args) => {
      const notice = await handle(...args);
      if (notice) onNotice(notice);
      return notice;
    };
  return {
    onNotice,
    onModeration,
    onColor: withNotice(async (color: string) => (await handleColor(color)).notice),
    onBlock: withNotice(handleBlock),
    onUnblock: withNotice(handleUnblock),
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
}

/** The composer's suggestions: mentions, emotes and, when a provider is given, commands. */
export function useSuggestionProviders(commandProvider: AutocompleteProvider | null) {
  const { id: channelId } = useChannel();
  const { chatStore } = useTheatreChatCoordinationContext();
  const { emotes } = useChatInputData((data) => ({ emotes: data.emoteSuggestions }));
  // Apart from the others, which change with each reply: it sorts all of the viewer's emotes.
  const emoteProvider = useMemo(() => createEmoteProvider(emotes, channelId), [emotes, channelId]);
  return useMemo(
    () => [
      ...(commandProvider ? [commandProvider] : []),
      createMentionProvider(chatterLookupOf(() => chatStore.getState().getActiveChatters())),
      emoteProvider,
    ],
    [commandProvider, chatStore, emoteProvider],
  );
}
