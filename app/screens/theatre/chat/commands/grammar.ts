import { HEX_COLOR } from '#app/chat/util';
import { MODERATION_COMMANDS } from '#app/moderation/commands';
import { toLatinDigits } from '#app/platform';

const ANNOUNCEMENT_COLORS: ReadonlyMap<string, string> = new Map([
  ['announce', 'PRIMARY'],
  ['announceblue', 'BLUE'],
  ['announcepurple', 'PURPLE'],
  ['announcegreen', 'GREEN'],
  ['announceorange', 'ORANGE'],
]);

export const ANNOUNCEMENT_COMMAND_NAMES: readonly string[] = [...ANNOUNCEMENT_COLORS.keys()];

/** The hex values of the named chat colours, by name in lower case. */
export const CHAT_COLOR_TO_HEX: ReadonlyMap<string, string> = new Map([
  ['blue', '#0000FF'],
  ['blueviolet', '#8A2BE2'],
  ['cadetblue', '#5F9EA0'],
  ['chocolate', '#D2691E'],
  ['coral', '#FF7F50'],
  ['dodgerblue', '#1E90FF'],
  ['firebrick', '#B22222'],
  ['goldenrod', '#DAA520'],
  ['green', '#008000'],
  ['hotpink', '#FF69B4'],
  ['orangered', '#FF4500'],
  ['red', '#FF0000'],
  ['seagreen', '#2E8B57'],
  ['springgreen', '#00FF7F'],
  ['yellowgreen', '#9ACD32'],
]);

/** One record type per kind, so that the kind narrows the fields. */
type Told<Kind extends string, Fields = unknown> = Kind extends string ? { kind: Kind } & Fields : never;

/** A draft, parsed into a message or a command. */
export type ParsedChatCommand =
  | Told<'send', { text: string }>
  | Told<'color', { color: string }>
  | Told<'block' | 'unblock' | 'user', { username: string }>
  | Told<'mods' | 'vips' | 'costreamend'>
  | Told<'help', { command: string | null }>
  | Told<'announce', { color: string; message: string }>
  | Told<'marker', { description: string }>
  | Told<'whisper', { recipientLogin: string; body: string }>
  | Told<'costream', { targetLogin: string }>
  | Told<'shoutout', { targetArg: string }>
  | Told<'vote', { choiceIndex: number }>
  | Told<'moderation', { command: string; args: string }>
  | Told<'invalid', { command: string; usage: string; preserveInput?: boolean }>;

const COMMAND = /^([/.])([a-z0-9]+)\s*([\s\S]+)?$/i;
const VOTE_CHOICE = /^\d{1,3}$/;

/** Normalizes a typed name; people often write it with "@". */
export const normalizeLogin = (name: string): string =>
  name
    .trim()
    .replace(/^[@＠]/, '')
    .toLowerCase();

/** Parses a command's arguments; null when they are invalid. */
type ReadArguments = (args: string) => ParsedChatCommand | null;

const withUser =
  (kind: 'block' | 'unblock' | 'user'): ReadArguments =>
  (args) => {
    const username = normalizeLogin(args.split(/\s/, 1)[0] ?? '');
    return username ? { kind, username } : null;
  };

const COMMANDS = new Map<string, { usage: string; read: ReadArguments }>([
  ['block', { usage: '/block <username>', read: withUser('block') }],
  ['unblock', { usage: '/unblock <username>', read: withUser('unblock') }],
  ['user', { usage: '/user <username>', read: withUser('user') }],
  ['mods', { usage: '/mods', read: () => ({ kind: 'mods' }) }],
  ['vips', { usage: '/vips', read: () => ({ kind: 'vips' }) }],
  ['costreamend', { usage: '/costreamend', read: () => ({ kind: 'costreamend' }) }],
  ['marker', { usage: '/marker [description]', read: (description) => ({ kind: 'marker', description }) }],
  [
    'help',
    {
      usage: '/help [command]',
      read: (args) => ({ kind: 'help', command: args.replace(/^[/.]/, '').toLowerCase() || null }),
    },
  ],
  [
    'color',
    {
      usage: '/color <color>',
      read: (color) =>
        CHAT_COLOR_TO_HEX.has(color.toLowerCase()) || HEX_COLOR.test(color) ? { kind: 'color', color } : null,
    },
  ],
  [
    'whisper',
    {
      usage: '/whisper <username> <message>',
      read(args) {
        const [, name = '', body = ''] = /^(\S+)\s+([\s\S]+)$/.exec(args) ?? [];
        const recipientLogin = normalizeLogin(name);
        return recipientLogin && body ? { kind: 'whisper', recipientLogin, body } : null;
      },
    },
  ],
  [
    'costream',
    {
      usage: '/costream <channel>',
      read(args) {
        const targetLogin = normalizeLogin(args);
        return targetLogin ? { kind: 'costream', targetLogin } : null;
      },
    },
  ],
  [
    'shoutout',
    {
      usage: '/shoutout <channel>',
      read: (targetArg) => (targetArg ? { kind: 'shoutout', targetArg } : null),
    },
  ],
  [
    'vote',
    {
      usage: '/vote <choice>',
      read(args) {
        const choice = toLatinDigits(args);
        return VOTE_CHOICE.test(choice) ? { kind: 'vote', choiceIndex: Number(choice) } : null;
      },
    },
  ],
]);

/**
 * The draft as it is read. Japanese keyboards also type "／ｂａｎ", in full width, which must not be sent for all to see.
 * What else begins with "／" is left alone, such as a face.
 */
const readableDraft = (text: string): string =>
  text.trimStart().replace(/^／[\w０-９Ａ-Ｚａ-ｚ]+/, (command) => command.normalize('NFKC'));

/**
 * Whether the text is a command, which message-only restrictions don't block. Leading spaces are ignored:
 * they are trimmed before sending.
 */
export function isTypingCommand(text: string): boolean {
  const draft = readableDraft(text);
  return /^[/.]/.test(draft) && !/^[/.]me/.test(draft);
}

export function parseChatCommand(text: string): ParsedChatCommand {
  const draft = readableDraft(text);
  // The service reads only "/me" as an action.
  const message = { kind: 'send', text: draft.trimEnd().replace(/^\.(?=me\s)/i, '/') } as const;
  const [, mark, typed, args = ''] = COMMAND.exec(draft) ?? [];
  const name = typed?.toLowerCase();
  if (name === undefined || name === 'me') return message;
  if (MODERATION_COMMANDS.has(name)) return { kind: 'moderation', command: name, args };
  const color = ANNOUNCEMENT_COLORS.get(name);
  if (color) return { kind: 'announce', color, message: args };
  const command = COMMANDS.get(name);
  // A leading "." is often plain text. A leading "/" means a command, so report an unknown one.
  if (!command && mark === '.') return message;
  return (
    command?.read(args.trim()) ?? {
      kind: 'invalid',
      command: name,
      usage: command?.usage ?? '',
      preserveInput: true,
    }
  );
}
