import { emoteDisplayToken } from '#app/chat/smileys';
import { buildLocalEchoEmotesTag } from '#app/chat/util';
import { CHAT_SERVER_NAME, formatLine, type LineParts, userPrefix, wrapAction } from '#app/chat/wire';
import { type ChatRoom, modifierCodesOf, usableEmotesOf, type World, type WorldUser } from '../world';

type Tags = NonNullable<LineParts['tags']>;

/** The tags that identify a line's author. */
export const personTags = (world: World, user: WorldUser, channel: WorldUser): Tags => ({
  badges: world.badgesIn(user, channel).join(),
  color: user.chatColor,
  'display-name': user.displayName,
  login: user.login,
  'user-id': user.id,
  'vmx-sent-ts': world.now(),
});

/** The ids of the emotes that a user may send, variants included, by token. */
export const emoteIdsOf = (world: World, user: WorldUser, channel?: WorldUser): Map<string, string> =>
  new Map(
    usableEmotesOf(world, user, channel).flatMap((emote) =>
      ['', ...modifierCodesOf(world, user, emote).map((code) => `_${code}`)].map(
        (suffix) => [emoteDisplayToken(emote.token) + suffix, emote.id + suffix] as const,
      ),
    ),
  );

const SWEAR_WORD = /\b(?:heck|dang)\b/gi;

/** The "flags" tag for a text: where the swear words are, and how certain the filter is of them. */
const flagsOf = (text: string): string =>
  Array.from(text.matchAll(SWEAR_WORD), ({ 0: word, index }) => {
    const start = [...text.slice(0, index)].length;
    return `${start}-${start + word.length - 1}:P.7`;
  }).join();

/** A user's message line. "/me waves" is an action. */
export function messageLine(
  world: World,
  user: WorldUser,
  channel: WorldUser,
  text: string,
  tags: Tags = {},
): string {
  const action = /^\/me\s+(.+)$/is.exec(text)?.[1];
  const body = action ?? text;
  return formatLine({
    tags: {
      ...personTags(world, user, channel),
      emotes: buildLocalEchoEmotesTag(body, emoteIdsOf(world, user, channel)) ?? '',
      flags: flagsOf(body),
      ...tags,
    },
    prefix: userPrefix(user.login),
    command: 'PRIVMSG',
    params: [`#${channel.login}`],
    trailing: action === undefined ? body : wrapAction(action),
  });
}

export const EFFECTS = ['rainbow-eclipse', 'simmer', 'cosmic-abyss'];

/** The tags of a message that was sent with an effect. */
export const effectTags = (channel: WorldUser, effect: string) => ({
  'custom-reward-id': `${channel.id}:SEND_ANIMATED_MESSAGE`,
  'animation-id': effect,
});

/** A USERNOTICE about a user: a subscription, a gift, a streak. `params` become "msg-param-" tags. */
export function eventLine(
  world: World,
  user: WorldUser,
  channel: WorldUser,
  kind: string,
  params: Tags = {},
  text?: string,
): string {
  const emotes = text && buildLocalEchoEmotesTag(text, emoteIdsOf(world, user, channel));
  return formatLine({
    tags: {
      'msg-id': kind,
      ...personTags(world, user, channel),
      ...(emotes && { emotes }),
      ...Object.fromEntries(Object.entries(params).map(([name, value]) => [`msg-param-${name}`, value])),
    },
    prefix: CHAT_SERVER_NAME,
    command: 'USERNOTICE',
    params: [`#${channel.login}`],
    trailing: text,
  });
}

export const serverLine = (
  command: string,
  channelLogin: string,
  tags: Tags = {},
  trailing?: string,
): string => formatLine({ tags, prefix: CHAT_SERVER_NAME, command, params: [`#${channelLogin}`], trailing });

export const noticeLine = (channelLogin: string, id: string, text: string, tags: Tags = {}): string =>
  serverLine('NOTICE', channelLogin, { 'msg-id': id, ...tags }, text);

const MODE_TAGS = {
  emoteOnly: 'emote-only',
  followersOnly: 'followers-only',
  uniqueChat: 'r9k',
  slow: 'slow',
  subscribersOnly: 'subs-only',
} as const;

/** All modes for somebody who joins; only the changed ones for the others. */
export function roomStateLine(channelLogin: string, modes: Partial<ChatRoom['modes']>): string {
  const tags = Object.entries(modes).map(([mode, value]) => [
    MODE_TAGS[mode as keyof typeof MODE_TAGS],
    Number(value),
  ]);
  return serverLine('ROOMSTATE', channelLogin, Object.fromEntries(tags));
}
