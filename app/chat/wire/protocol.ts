/** Constants and helpers of the chat protocol, shared by the app and the stand-in service. */
import type { ParsedIrcLine } from './line';
import { encodeTag } from './tag-text';

/** What the server calls itself in its lines' prefixes. */
export const CHAT_SERVER_NAME = 'chat.local';

/** Numerics of the sign-in. The second one says that channels may be joined. */
export const WELCOME = '001';
export const READY = '372';

/** The notice id of a refused sign-in; the server closes the socket afterwards. */
export const SIGN_IN_REFUSED = 'sign_in_refused';

/** The tag by which a sender recognises its own message, and the answer to it. */
export const NONCE_TAG = 'client-nonce';

export const guestNick = (guestId: number): string => `dadadivad${guestId}`;
export const randomGuestId = (): number => 1000 + Math.floor(Math.random() * 80_000);

/** Whether a name is safe after JOIN: a comma or a space would name more channels. */
export const isChannelName = (channel: string): boolean => /^[a-z0-9_]{1,50}$/.test(channel);

export interface ChatIdentity {
  authToken: string;
  username: string;
}

/** The sign-in lines. The second one holds the token: never log them. */
export const signInLines = (identity: ChatIdentity | null, guestId: number): string[] => [
  'CAP REQ :message-tags',
  ...(identity
    ? [`PASS ${identity.authToken}`, `NICK ${identity.username.toLowerCase()}`]
    : [`NICK ${guestNick(guestId)}`]),
];

export interface LineParts {
  tags?: Record<string, string | number | null | undefined>;
  prefix?: string;
  command: string;
  params?: readonly string[];
  trailing?: string;
}

/** Writes a line without its end. Tags without a value are left out. */
export function formatLine({ tags = {}, prefix, command, params = [], trailing }: LineParts): string {
  const written = Object.entries(tags)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${name}=${encodeTag(String(value))}`);
  const parts = [command, ...params];
  if (prefix !== undefined) parts.unshift(`:${prefix}`);
  if (written.length > 0) parts.unshift(`@${written.join(';')}`);
  if (trailing !== undefined) parts.push(`:${trailing}`);
  return oneLine(parts.join(' '));
}

/** Removes line breaks, which would let a text inject a second command. */
export const oneLine = (text: string): string => text.replace(/[\r\n\0]/g, ' ');

export const userPrefix = (login: string): string => `${login}!${login}@${login}.${CHAT_SERVER_NAME}`;

export const pongLine = ({ params }: ParsedIrcLine): string => (params[0] ? `PONG :${params[0]}` : 'PONG');
