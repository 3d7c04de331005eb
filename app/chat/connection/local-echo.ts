import { toServiceTime } from '#app/platform';
import { buildLocalEchoEmotesTag } from '../util';
import { formatLine, NONCE_TAG, userPrefix, wrapAction } from '../wire';
import type { OwnChatIdentity } from './session';

const LOCAL_ECHO = 'local-echo-';

/** The message is the viewer's own and the server's id for it isn't known yet. */
export const isLocalEchoId = (id: string): boolean => id.startsWith(LOCAL_ECHO);

export interface LocalEcho {
  login: string;
  channel: string;
  /** The text as typed, including "/me". */
  text: string;
  identity: OwnChatIdentity | null;
  sequence: number;
  now: number;
  emoteIds: ReadonlyMap<string, string>;
  nonce?: string;
  reply?: { parentMsgId: string; parentDisplayName?: string; parentMsgBody?: string };
}

/** Builds the viewer's own line locally, so that it shows before the server confirms it. */
export function buildLocalEcho(echo: LocalEcho): string {
  const { login, channel, identity, reply } = echo;
  const action = /^\/me\s+([\s\S]+)$/i.exec(echo.text)?.[1];
  const body = action ?? echo.text;
  return formatLine({
    tags: {
      'display-name': identity?.displayName ?? login,
      color: identity?.color ?? '',
      badges: identity?.badges ?? '',
      id: `${LOCAL_ECHO}${echo.sequence}`,
      'vmx-sent-ts': toServiceTime(echo.now),
      [NONCE_TAG]: echo.nonce,
      emotes: buildLocalEchoEmotesTag(body, echo.emoteIds) ?? undefined,
      'reply-parent-msg-id': reply?.parentMsgId,
      'reply-parent-display-name': reply?.parentDisplayName,
      'reply-parent-msg-body': reply?.parentMsgBody,
    },
    prefix: userPrefix(login.toLowerCase()),
    command: 'PRIVMSG',
    params: [`#${channel}`],
    trailing: action === undefined ? body : wrapAction(action),
  });
}
