import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import type { ChatStore } from '#app/chat';
import { defineMessages } from '#app/components';
import { useChannel, useChatHandle } from '#app/theatre-session';
import {
  buildViewerCommands,
  type ChatCommandPermissionLevel,
  createCommandProvider,
  determineCommandPermissionLevel,
  useChatCommandModPermissions,
} from '../autocomplete';
import { buildCommandHelpNotice, ROOM_MODE_COMMANDS, resolveCommandUsageNotice } from '../commands';
import type { ChatCommandActions, ChatCommandHelp } from '../composer';

const messages = defineMessages({
  notHere: {
    id: 'ChatCommand.notHere',
    defaultMessage: '/{command} can only be used on the web for now.',
  },
});

export interface CommandStanding {
  isCurrentUserModerator: boolean;
  isCurrentUserVIP: boolean;
  isCurrentUserEditor: boolean;
}

/** The viewer's commands in this channel: suggestions, help and runners. */
export function useCommands(chatStore: ChatStore, standing: CommandStanding) {
  const { id: channelId, login: channelLogin, viewer } = useChannel();
  const { openViewerCard } = useChatHandle();
  const intl = useIntl();
  const commands = useMemo(() => buildViewerCommands(intl), [intl]);
  const { isCurrentUserEditor, isCurrentUserModerator, isCurrentUserVIP } = standing;
  const permissionLevel: ChatCommandPermissionLevel = determineCommandPermissionLevel({
    userLogin: viewer.login,
    channelLogin,
    isCurrentUserModerator,
    isCurrentUserVIP,
  });
  const chatCommandPermissions = useChatCommandModPermissions(channelId, isCurrentUserModerator);
  const commandProvider = useMemo(
    () => createCommandProvider({ commands, permissionLevel, isCurrentUserEditor, chatCommandPermissions }),
    [commands, permissionLevel, isCurrentUserEditor, chatCommandPermissions],
  );
  const commandHelp = useMemo<ChatCommandHelp>(
    () => ({
      explain: (name) =>
        buildCommandHelpNotice(
          intl,
          commands,
          permissionLevel,
          isCurrentUserEditor,
          name,
          chatCommandPermissions,
        ),
      explainUsage: (name, usage) => resolveCommandUsageNotice(intl, commands, name, usage),
    }),
    [intl, commands, permissionLevel, isCurrentUserEditor, chatCommandPermissions],
  );

  const commandActions = useMemo<ChatCommandActions>(() => {
    const onNotice = (text: string) => chatStore.getState().pushNotice(text);
    const notHere = (command: string) => () => onNotice(intl.formatMessage(messages.notHere, { command }));
    return {
      onNotice,
      onColor: async () => {
        notHere('color')();
        return null;
      },
      onUser: openViewerCard,
      onModeration(command, args) {
        // Room-mode commands go to the chat server, which announces the change.
        if (ROOM_MODE_COMMANDS.has(command)) void chatStore.getState().send(`/${command} ${args}`.trim());
        else notHere(command)();
      },
      onBlock: notHere('block'),
      onUnblock: notHere('unblock'),
      onListMods: notHere('mods'),
      onListVips: notHere('vips'),
      onAnnounce: notHere('announce'),
      onMarker: notHere('marker'),
      onCostream: notHere('costream'),
      onCostreamEnd: notHere('costreamend'),
      onWhisper: notHere('whisper'),
      onShoutout: notHere('shoutout'),
      onVote: notHere('vote'),
    };
  }, [chatStore, intl, openViewerCard]);
  return { commandProvider, commandHelp, commandActions };
}
