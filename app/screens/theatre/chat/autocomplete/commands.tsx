import { StyleSheet, View } from 'react-native';
import { CoreText } from '#app/components';
import { type ChatCommand, ChatCommandPermissionLevel } from './command-table';
import { type AutocompleteMatch, type AutocompleteProvider, AutocompleteType, CommandGroup } from './types';

export interface ChatCommandStanding {
  permissionLevel?: ChatCommandPermissionLevel;
  isCurrentUserEditor?: boolean;
  /** The viewer's permissions in this channel. */
  chatCommandPermissions?: ReadonlySet<string> | null;
}

export function determineCommandPermissionLevel(viewer: {
  userLogin: string | null | undefined;
  channelLogin: string | null | undefined;
  isCurrentUserModerator: boolean;
  isCurrentUserVIP: boolean;
}): ChatCommandPermissionLevel {
  const { userLogin, channelLogin } = viewer;
  const isOwner = Boolean(userLogin) && userLogin?.toLowerCase() === channelLogin?.toLowerCase();
  if (isOwner) return ChatCommandPermissionLevel.Broadcaster;
  if (viewer.isCurrentUserModerator) return ChatCommandPermissionLevel.Moderator;
  return viewer.isCurrentUserVIP ? ChatCommandPermissionLevel.Vip : ChatCommandPermissionLevel.Viewer;
}

export const getAvailableCommands = (
  commands: readonly ChatCommand[],
  level: ChatCommandPermissionLevel,
  isEditor: boolean,
  permissions?: ReadonlySet<string> | null,
): ChatCommand[] =>
  commands.filter(
    ({ hidden, permissionLevel, allowEditorUsage, permissionAllowsUsage }) =>
      !hidden &&
      (permissionLevel <= level ||
        (isEditor && allowEditorUsage === true) ||
        (permissionAllowsUsage !== undefined && permissions?.has(permissionAllowsUsage))),
  );

export const findChatCommand = (commands: readonly ChatCommand[], name: string): ChatCommand | undefined =>
  commands.find((command) => command.name === name);

export function getFirstRequiredArgument({ commandArgs }: ChatCommand): string | undefined {
  const first = commandArgs?.[0];
  return first?.isRequired ? `[${first.name}]` : undefined;
}

const managesChannel = ({ permissionLevel, allowEditorUsage }: ChatCommand): boolean =>
  allowEditorUsage === true || permissionLevel >= ChatCommandPermissionLevel.Moderator;

/** Sorts an "un…" command next to the command it undoes. */
const sortKeyOf = ({ name }: ChatCommand): string =>
  name.startsWith('unique') ? name : name.replace(/^un/, '');

const sortCommands = (a: ChatCommand, b: ChatCommand): number =>
  Number(managesChannel(b)) - Number(managesChannel(a)) || sortKeyOf(a).localeCompare(sortKeyOf(b));

interface CommandOptions extends ChatCommandStanding {
  commands: readonly ChatCommand[];
}

/** The suggestions for a "/" at the very beginning of a text; null for every other word. */
export function getCommandMatches(
  word: string,
  wordIndex: number,
  {
    commands,
    permissionLevel = ChatCommandPermissionLevel.Viewer,
    isCurrentUserEditor = false,
    chatCommandPermissions,
  }: CommandOptions,
): AutocompleteMatch[] | null {
  if (wordIndex !== 0 || !word.startsWith('/') || commands.length === 0) return null;
  const typed = word.slice(1);
  const wanted = typed.toLowerCase();
  const isGrouped = isCurrentUserEditor || permissionLevel >= ChatCommandPermissionLevel.Moderator;
  return getAvailableCommands(commands, permissionLevel, isCurrentUserEditor, chatCommandPermissions)
    .filter(({ name }) => name.startsWith(wanted))
    .sort(sortCommands)
    .map((command) => {
      const selection = getFirstRequiredArgument(command);
      return {
        type: AutocompleteType.Command,
        current: word,
        replacement: selection ? `/${command.name} ${selection}` : `/${command.name}`,
        selection,
        group: isGrouped ? CommandGroup[managesChannel(command) ? 'ChannelManagement' : 'Vexora'] : undefined,
        renderElement: ({ emphasized }) => (
          <CommandRow command={command} typed={typed} emphasized={emphasized} />
        ),
      };
    });
}

/** Reads the commands once the viewer types a "/". */
export const createCommandProvider = (
  readCommands: () => readonly ChatCommand[],
  standing: ChatCommandStanding,
): AutocompleteProvider => ({
  autocompleteType: AutocompleteType.Command,
  canBeTriggeredByTab: false,
  getMatches: (word, _byTab, wordIndex = 0) =>
    word.startsWith('/')
      ? getCommandMatches(word, wordIndex, { ...standing, commands: readCommands() })
      : null,
});

const styles = StyleSheet.create({ row: { flexShrink: 1 } });

function CommandRow({
  command,
  typed,
  emphasized,
}: {
  command: ChatCommand;
  typed: string;
  emphasized: boolean;
}) {
  return (
    <View style={styles.row}>
      <CoreText numberOfLines={1}>
        <CoreText bold={emphasized}>{`/${typed}`}</CoreText>
        <CoreText bold>{command.name.slice(typed.length)}</CoreText>
        {command.commandArgs?.map(({ name }) => (
          <CoreText key={name} bold={emphasized} muted>{` [${name}]`}</CoreText>
        ))}
      </CoreText>
      <CoreText type="caption" color="alt-2" bold={emphasized} numberOfLines={1}>
        {command.description}
      </CoreText>
    </View>
  );
}
