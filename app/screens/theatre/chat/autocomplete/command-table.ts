import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import { ChannelPermission } from '#app/moderation/operations';
import { commandDescriptions } from './command-descriptions';

export enum ChatCommandPermissionLevel {
  Viewer = 0,
  Vip = 1,
  Moderator = 2,
  Broadcaster = 3,
}

export interface ChatCommandArgument {
  name: string;
  isRequired: boolean;
}

export interface ChatCommand {
  /** The command's name in lower case, without "/". */
  name: string;
  description: string;
  helpText: string;
  /** The lowest permission level that may use the command. */
  permissionLevel: ChatCommandPermissionLevel;
  /** Whether the channel's editors may use the command too, whatever their level. */
  allowEditorUsage?: boolean;
  /** A channel permission whose holders may use the command too. */
  permissionAllowsUsage?: string;
  /** Whether the command is never suggested, listed or explained. */
  hidden?: boolean;
  commandArgs?: readonly ChatCommandArgument[];
}

const args = defineMessages({
  // What to write after a command: "/ban [username] [reason]".
  channel: { id: 'ChatCommandArgument.channel', defaultMessage: 'channel' },
  choice: { id: 'ChatCommandArgument.choice', defaultMessage: 'choice' },
  color: { id: 'ChatCommandArgument.color', defaultMessage: 'color' },
  command: { id: 'ChatCommandArgument.command', defaultMessage: 'command' },
  description: { id: 'ChatCommandArgument.description', defaultMessage: 'description' },
  duration: { id: 'ChatCommandArgument.duration', defaultMessage: 'duration' },
  message: { id: 'ChatCommandArgument.message', defaultMessage: 'message' },
  reason: { id: 'ChatCommandArgument.reason', defaultMessage: 'reason' },
  seconds: { id: 'ChatCommandArgument.seconds', defaultMessage: 'seconds' },
  username: { id: 'ChatCommandArgument.username', defaultMessage: 'username' },
});

const { usage } = defineMessages({
  usage: { id: 'ChatCommand.usage', defaultMessage: 'Usage: "/{form}" - {description}' },
});

type ArgumentName = keyof typeof args;
/** A command's arguments in order. The name of an optional one ends in "?". */
type Arguments = readonly (ArgumentName | `${ArgumentName}?`)[];
type Rights = Pick<ChatCommand, 'allowEditorUsage' | 'permissionAllowsUsage'>;
type Row = [name: keyof typeof commandDescriptions, args?: Arguments, rights?: Rights];

const { Viewer, Moderator, Broadcaster } = ChatCommandPermissionLevel;
const forEditors: Rights = { allowEditorUsage: true };
const forHoldersOf = (permissionAllowsUsage: string): Rights => ({ permissionAllowsUsage });

/** All commands, in the order in which help lists them. */
const ROWS: readonly (readonly [ChatCommandPermissionLevel, readonly Row[]])[] = [
  [
    Viewer,
    [
      ['help', ['command?']],
      ['me', ['message']],
      ['mods'],
      ['vips'],
      ['color', ['color']],
      ['user', ['username']],
      ['block', ['username']],
      ['unblock', ['username']],
      ['whisper', ['username', 'message']],
      ['vote', ['choice']],
    ],
  ],
  [
    Moderator,
    [
      ['ban', ['username', 'reason?']],
      ['unban', ['username']],
      ['timeout', ['username', 'duration?', 'reason?']],
      ['untimeout', ['username']],
      ['warn', ['username', 'reason']],
      ['clear'],
      ['slow', ['seconds?']],
      ['slowoff'],
      ['followers', ['duration?']],
      ['followersoff'],
      ['subscribers'],
      ['subscribersoff'],
      ['emoteonly'],
      ['emoteonlyoff'],
      ['uniquechat'],
      ['uniquechatoff'],
      ['announce', ['message']],
      ['announceblue', ['message']],
      ['announcepurple', ['message']],
      ['announcegreen', ['message']],
      ['announceorange', ['message']],
      ['shoutout', ['channel']],
      ['monitor', ['username']],
      ['unmonitor', ['username']],
      ['restrict', ['username']],
      ['unrestrict', ['username']],
      ['shield'],
      ['shieldoff'],
    ],
  ],
  [
    Broadcaster,
    [
      ['marker', ['description?'], forEditors],
      ['costream', ['channel'], forEditors],
      ['costreamend', [], forEditors],
      ['vip', ['username']],
      ['unvip', ['username']],
      ['mod', ['username'], forHoldersOf(ChannelPermission.AddMod)],
      ['unmod', ['username'], forHoldersOf(ChannelPermission.RemoveMod)],
      ['leadmod', ['username']],
      ['unleadmod', ['username']],
    ],
  ],
];

/** All commands there are, in the viewer's language. */
export function buildViewerCommands({ formatMessage }: Pick<IntlShape, 'formatMessage'>): ChatCommand[] {
  return ROWS.flatMap(([permissionLevel, rows]) =>
    rows.map(([name, argumentNames = [], rights]) => {
      const description = formatMessage(commandDescriptions[name]);
      const commandArgs = argumentNames.map((argument) => ({
        name: formatMessage(args[argument.replace('?', '') as ArgumentName]),
        isRequired: !argument.endsWith('?'),
      }));
      const forms = commandArgs.map((arg) => (arg.isRequired ? `<${arg.name}>` : `[${arg.name}]`));
      const helpText = formatMessage(usage, { form: [name, ...forms].join(' '), description });
      return { name, description, helpText, permissionLevel, commandArgs, ...rights };
    }),
  );
}
