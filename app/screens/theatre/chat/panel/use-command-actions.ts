import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import type { ChatStore } from '../../../../chat';
import { useLatestRef } from '../../../../platform';
import {
  buildViewerCommands,
  type ChatCommandPermissionLevel,
  createCommandProvider,
  determineCommandPermissionLevel,
} from '../autocomplete';
import { buildCommandHelpNotice, ROOM_MODE_COMMANDS, resolveCommandUsageNotice } from '../commands';
import type { ChatCommandActions, ChatCommandHelp } from '../composer';
import { defineMessages } from '../lines/messages';

const messages = defineMessages({
  notHere: {
    id: 'ChatCommand.notHere',
    defaultMessage: '/{command} can only be used on the web for now.',
  },
});

interface CommandInput {
  chatStore: ChatStore;
  viewerLogin: string | null | undefined;
  channelLogin: string;
  standing: { isCurrentUserModerator: boolean; isCurrentUserVIP: boolean; isCurrentUserEditor: boolean };
  openViewerCard?(login: string): void;
}

/** The commands that the viewer has here: their suggestions, their explanations, and what runs them. */
export function useCommands({
  chatStore,
  viewerLogin,
  channelLogin,
  standing,
  openViewerCard,
}: CommandInput) {
  const intl = useIntl();
  const commands = useMemo(() => buildViewerCommands(intl), [intl]);
  const { isCurrentUserEditor, isCurrentUserModerator, isCurrentUserVIP } = standing;
  const permissionLevel: ChatCommandPermissionLevel = determineCommandPermissionLevel({
    userLogin: viewerLogin,
    channelLogin,
    isCurrentUserModerator,
    isCurrentUserVIP,
  });
  const commandProvider = useMemo(
    () => createCommandProvider({ commands, permissionLevel, isCurrentUserEditor }),
    [commands, permissionLevel, isCurrentUserEditor],
  );
  const commandHelp = useMemo<ChatCommandHelp>(
    () => ({
      explain: (name) => buildCommandHelpNotice(intl, commands, permissionLevel, isCurrentUserEditor, name),
      explainUsage: (name, usage) => resolveCommandUsageNotice(intl, commands, name, usage),
    }),
    [intl, commands, permissionLevel, isCurrentUserEditor],
  );

  const latest = useLatestRef({ openViewerCard });
  const commandActions = useMemo<ChatCommandActions>(() => {
    const onNotice = (text: string) => chatStore.getState().pushNotice(text);
    const notHere = (command: string) => () => onNotice(intl.formatMessage(messages.notHere, { command }));
    return {
      onNotice,
      onColor: async () => {
        notHere('color')();
        return null;
      },
      onUser: (login) => (latest.current.openViewerCard ?? notHere('user'))(login),
      onModeration(command, args) {
        // The room itself takes these, and says what has changed.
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
  }, [chatStore, intl, latest]);
  return { commandProvider, commandHelp, commandActions };
}
