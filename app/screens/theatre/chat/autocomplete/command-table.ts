import type { IntlShape } from 'react-intl';
import { defineMessages } from '../lines/messages';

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
  /** Lower case, without "/". */
  name: string;
  description: string;
  helpText: string;
  /** The lowest level that may use it. */
  permissionLevel: ChatCommandPermissionLevel;
  /** The channel's editors may too, whatever their level. */
  allowEditorUsage?: boolean;
  /** As may who holds this permission in the channel. */
  permissionAllowsUsage?: string;
  /** Never suggested, listed or explained. */
  hidden?: boolean;
  commandArgs?: readonly ChatCommandArgument[];
}

export const MAY_ADD_MODERATORS = 'moderation.roles.mod:add';
export const MAY_REMOVE_MODERATORS = 'moderation.roles.mod:remove';

const args = defineMessages({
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
type Row = [
  name: string,
  description: string,
  /** In order; one that may be left out ends in "?". */
  args?: readonly (ArgumentName | `${ArgumentName}?`)[],
  rights?: Pick<ChatCommand, 'allowEditorUsage' | 'permissionAllowsUsage'>,
];

const { Viewer, Moderator, Broadcaster } = ChatCommandPermissionLevel;
const forEditors = { allowEditorUsage: true };

/** In the order in which help lists them. A description's id is made of its command's name. */
const ROWS: readonly (readonly [ChatCommandPermissionLevel, readonly Row[]])[] = [
  [
    Viewer,
    [
      ['help', 'List the commands you can use here', ['command?']],
      ['me', 'Say what you are doing', ['message']],
      ['mods', 'List the moderators of this channel'],
      ['vips', 'List the VIPs of this channel'],
      ['color', 'Change the color of your name', ['color']],
      ['user', 'Show who somebody is', ['username']],
      ['block', 'Stop somebody from contacting you, and hide what they write', ['username']],
      ['unblock', 'Hear from somebody again', ['username']],
      ['whisper', 'Send somebody a private message', ['username', 'message']],
      ['vote', 'Vote in the poll by the number of your choice', ['choice']],
    ],
  ],
  [
    Moderator,
    [
      ['ban', 'Keep somebody out of chat for good', ['username', 'reason?']],
      ['unban', 'Let somebody chat again', ['username']],
      ['timeout', 'Keep somebody out of chat for a while', ['username', 'duration?', 'reason?']],
      ['untimeout', 'End a timeout early', ['username']],
      ['warn', 'Warn somebody, who must read it before they chat on', ['username', 'reason']],
      ['clear', 'Clear the chat for everybody'],
      ['slow', 'Make everybody wait between two messages', ['seconds?']],
      ['slowoff', 'Turn slow mode off'],
      ['followers', 'Let only followers chat', ['duration?']],
      ['followersoff', 'Turn followers-only mode off'],
      ['subscribers', 'Let only subscribers chat'],
      ['subscribersoff', 'Turn subscribers-only mode off'],
      ['emoteonly', 'Let everybody send nothing but emotes'],
      ['emoteonlyoff', 'Turn emote-only mode off'],
      ['uniquechat', 'Let everything be said only once'],
      ['uniquechatoff', 'Turn unique chat off'],
      ['announce', 'Call attention to a message', ['message']],
      ['announceblue', 'Announce in blue', ['message']],
      ['announcepurple', 'Announce in purple', ['message']],
      ['announcegreen', 'Announce in green', ['message']],
      ['announceorange', 'Announce in orange', ['message']],
      ['shoutout', 'Recommend another channel', ['channel']],
      ['monitor', "Start monitoring a user's messages", ['username']],
      ['unmonitor', "Stop monitoring a user's messages", ['username']],
      ['restrict', "Start restricting a user's messages", ['username']],
      ['unrestrict', "Stop restricting a user's messages", ['username']],
      ['shield', 'Turn Shield Mode on'],
      ['shieldoff', 'Turn Shield Mode off'],
    ],
  ],
  [
    Broadcaster,
    [
      ['marker', 'Mark this moment of the stream', ['description?'], forEditors],
      ['costream', 'Stream together with another channel', ['channel'], forEditors],
      ['costreamend', 'Stop streaming together', [], forEditors],
      ['vip', 'Make somebody a VIP of this channel', ['username']],
      ['unvip', "Take somebody's VIP status", ['username']],
      ['mod', 'Make somebody a moderator', ['username'], { permissionAllowsUsage: MAY_ADD_MODERATORS }],
      [
        'unmod',
        "Take somebody's moderator status",
        ['username'],
        { permissionAllowsUsage: MAY_REMOVE_MODERATORS },
      ],
      ['leadmod', 'Make somebody a lead moderator', ['username']],
      ['unleadmod', "Take somebody's lead moderator status", ['username']],
    ],
  ],
];

/** All commands there are, in the viewer's language. */
export function buildViewerCommands({ formatMessage }: Pick<IntlShape, 'formatMessage'>): ChatCommand[] {
  return ROWS.flatMap(([permissionLevel, rows]) =>
    rows.map(([name, defaultMessage, argumentNames = [], rights]) => {
      const description = formatMessage({ id: `ChatCommand.${name}`, defaultMessage });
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
