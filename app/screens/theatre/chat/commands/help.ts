/*
 * Words the replies to the help command and to commands that could not be read. A command's own
 * `helpText` comes first in both functions, and a general message stands in where there is none.
 * Help searches only the commands available to the viewer, while the usage notice searches the
 * whole list it is given.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages, formatUnitList } from '#app/components';
import { endpoints } from '#app/platform';
import {
  type ChatCommand,
  type ChatCommandPermissionLevel,
  findChatCommand,
  getAvailableCommands,
} from '../autocomplete';

const HELP_ARTICLE = '/s/article/chat-commands?language=en';

/**
 * The quotes around "<" in `available` keep it literal, since a bare one would open a tag in ICU
 * message syntax.
 */
const messages = defineMessages({
  unknown: {
    id: 'ChatHelp.unknown',
    defaultMessage: '/{name} is not a valid command. To see a list of available commands, use /help.',
  },
  available: {
    id: 'ChatHelp.available',
    defaultMessage:
      "Commands available to you in this channel (use /help '<'commands> for details): {commandList}. Visit {url} for more information.",
  },
  usage: { id: 'ChatHelp.usage', defaultMessage: 'Usage: {usage}' },
});

/** The help command's output, for one command or for all that the viewer may use. */
export function buildCommandHelpNotice(
  intl: IntlShape,
  commands: readonly ChatCommand[],
  permissionLevel: ChatCommandPermissionLevel,
  isCurrentUserEditor: boolean,
  name: string | null,
  chatCommandPermissions?: ReadonlySet<string> | null,
): string {
  // Filtered before the lookup, so a command that the viewer may not use is reported just like one
  // that doesn't exist.
  const available = getAvailableCommands(
    commands,
    permissionLevel,
    isCurrentUserEditor,
    chatCommandPermissions,
  );
  if (name !== null) {
    return findChatCommand(available, name)?.helpText ?? intl.formatMessage(messages.unknown, { name });
  }
  const commandList = formatUnitList(
    intl,
    available.map((command) => `/${command.name}`),
  );
  const url = `${endpoints().help}${HELP_ARTICLE}`;
  return intl.formatMessage(messages.available, { commandList, url });
}

/** The notice for a command with invalid arguments, or for an unknown one, which has no `usage`. */
export const resolveCommandUsageNotice = (
  intl: IntlShape,
  commands: readonly ChatCommand[],
  name: string,
  usage: string,
): string =>
  findChatCommand(commands, name)?.helpText ??
  (usage ? intl.formatMessage(messages.usage, { usage }) : intl.formatMessage(messages.unknown, { name }));
