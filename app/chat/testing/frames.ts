const AUTHOR =
  'id=n1;vmx-sent-ts=1767000000000;user-id=501;login=mira;display-name=Mira;color=#1E90FF;badges=subscriber/12';

/** A message of Mira's in #orla. `tags` begin with ";". */
export const message = (text: string, tags = ''): string =>
  `@${AUTHOR}${tags} :mira!mira@mira.chat.local PRIVMSG #orla :${text}`;

/** A message with an id and an author of its own. */
export function messageOf(login: string, id: string, text = 'hi', tags = ''): string {
  const name = login.charAt(0).toUpperCase() + login.slice(1);
  return `@id=${id};user-id=id-${login};login=${login};display-name=${name}${tags} :${login}!x@x PRIVMSG #orla :${text}`;
}

export const notice = (kind: string, params = '', text?: string): string =>
  `@msg-id=${kind};${AUTHOR}${params} :chat.local USERNOTICE #orla${text === undefined ? '' : ` :${text}`}`;
