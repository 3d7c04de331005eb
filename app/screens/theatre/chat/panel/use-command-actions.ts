import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { useChannel } from '#app/theatre-session';
import {
  buildViewerCommands,
  type ChatCommandPermissionLevel,
  createCommandProvider,
  determineCommandPermissionLevel,
  useChatCommandModPermissions,
} from '../autocomplete';
import { buildCommandHelpNotice, resolveCommandUsageNotice } from '../commands';
import type { ChatCommandHelp, ChatSettings } from '../composer';
import { useTheatreChatCoordinationContext } from '../room';
import { useCommandRunners } from './use-command-runners';

/** The viewer's commands in this channel: suggestions, help and runners. */
export function useCommands(settings: ChatSettings) {
  const { id: channelId, login: channelLogin, viewer } = useChannel();
  const { standing } = useTheatreChatCoordinationContext();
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
  return { commandProvider, commandHelp, ...useCommandRunners(settings) };
}
