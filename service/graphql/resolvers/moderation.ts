import { chatRoomsUser } from '../../../app/pubsub/topics';
import { ban, deleteMessage, setModes } from '../../chat/commands';
import { mayModerate } from '../../chat/rules';
import type { ChatRoom, World, WorldUser } from '../../world';
import type { GraphQLRequest, Resolver, Resolvers } from '../fields';
import { chatSettingsOf } from './chat';

/** A ban or a timeout that still counts. */
function strikesOf(user: WorldUser | null | undefined, channelId: string, world: World) {
  const strike = user && world.roomOf(channelId).bans.get(user.id);
  const left = strike?.expiresAt ? Date.parse(strike.expiresAt) - world.now() : 1;
  if (!strike || left <= 0) return null;
  const status = {
    id: `${user.id}-${channelId}`,
    moderatedUser: user,
    roomOwner: world.users.get(channelId),
  };
  return strike.expiresAt
    ? { ...status, timeoutDetails: { ...strike, expiresInMs: left } }
    : { ...status, banDetails: strike };
}

const SECONDS: Record<string, number> = { s: 1, m: 60, h: 3_600, d: 86_400, w: 604_800 };

/** "600", "600s", "10m" */
const secondsOf = (text: string): number => {
  const [, count, unit = 's'] = /^(\d+)\s*([smhdw])?/i.exec(text) ?? [];
  return Number(count) * (SECONDS[unit.toLowerCase()] ?? 1);
};

/** Runs what only moderators may do; everybody else gets the answer that refuses it. */
const asModerator =
  (
    run: (input: Record<string, string>, channel: WorldUser, request: GraphQLRequest) => unknown,
    refused: unknown = { error: { code: 'FORBIDDEN' } },
  ): Resolver =>
  (_source, { input }, request) => {
    const { viewer, world } = request;
    const channel = world.users.get(input.channelID);
    return viewer && channel && mayModerate(world, viewer, channel) ? run(input, channel, request) : refused;
  };

/** Gives or takes an office in a channel's chat. */
const office = (name: 'moderators' | 'vips', isGiven: boolean, inputField: string, answerField: string) =>
  asModerator((input, channel, { world }) => {
    const user = world.userByLogin(input[inputField] ?? '');
    const holders: ChatRoom['vips'] = world.roomOf(channel.id)[name];
    if (!user) return { error: { code: 'TARGET_NOT_FOUND' } };
    if (isGiven) holders.add(user.id);
    else holders.delete(user.id);
    return { channel, [answerField]: user };
  });

/** The person concerned hears of it by push message too. */
function tellOf(
  action: string,
  user: WorldUser,
  channel: WorldUser,
  service: GraphQLRequest['service'],
  more: Record<string, unknown> = {},
): void {
  const data = {
    action,
    target_id: user.id,
    channel_id: channel.id,
    id: `${user.id}-${channel.id}`,
    ...more,
  };
  const { topic } = chatRoomsUser(user.id);
  if (topic) service.publish(topic, { type: 'user_moderation_action', data });
}

const MODE_FIELDS = {
  isEmoteOnlyModeEnabled: 'emoteonly',
  isSubscribersOnlyModeEnabled: 'subscribers',
  isUniqueChatModeEnabled: 'uniquechat',
};

/** Changed chat settings as the room's commands: "slow 30". */
function commandsOf(input: Record<string, unknown>): string[] {
  const { followersOnlyDurationMinutes: minutes, slowModeDurationSeconds: seconds } = input;
  const commands = Object.entries(MODE_FIELDS).flatMap(([field, command]) =>
    input[field] === undefined ? [] : [input[field] ? command : `${command}off`],
  );
  if (minutes !== undefined) {
    commands.push(minutes === null || Number(minutes) < 0 ? 'followersoff' : `followers ${minutes}m`);
  }
  if (seconds !== undefined) commands.push(seconds ? `slow ${seconds}` : 'slowoff');
  return commands;
}

export const moderation: Resolvers = {
  Query: {
    chatModeratorStrikeStatus: (_source, { channelID, userID }, { world }) =>
      strikesOf(world.users.get(userID), channelID, world),
    chatRoomBanStatus: (_source, { channelID, userID }, { world }) => {
      const found = world.roomOf(channelID).bans.get(userID);
      return found && { ...found, isPermanent: found.expiresAt === null };
    },
  },
  UserSelfConnection: {
    chatModeratorStrikeStatus: ({ user }, _args, { viewer, world }) => strikesOf(viewer, user.id, world),
  },
  Mutation: {
    banUserFromChatRoom: asModerator((input, channel, { world, service }) => {
      const { expiresIn, reason = '' } = input;
      const bannedUser = world.userByLogin(input.bannedUserLogin ?? '');
      if (!bannedUser) return { error: { code: 'TARGET_NOT_FOUND' } };
      if (bannedUser === channel) return { error: { code: 'TARGET_IS_BROADCASTER' } };
      const seconds = expiresIn ? secondsOf(expiresIn) : undefined;
      if (Number.isNaN(seconds)) return { error: { code: 'DURATION_INVALID' } };
      service.sayInChat(channel.login, ban(world, bannedUser, channel, seconds, reason));
      tellOf(seconds ? 'timeout' : 'ban', bannedUser, channel, service, {
        reason,
        expires_in_ms: (seconds ?? 0) * 1000,
      });
      const strike = world.roomOf(channel.id).bans.get(bannedUser.id);
      return { ban: { ...strike, bannedUser, isPermanent: !seconds } };
    }),
    unbanUserFromChatRoom: asModerator((input, channel, { world, service }) => {
      const bannedUser = world.userByLogin(input.bannedUserLogin ?? '');
      if (!bannedUser) return { error: { code: 'TARGET_NOT_FOUND' } };
      const { bans } = world.roomOf(channel.id);
      const strike = bans.get(bannedUser.id);
      if (!strike) return { error: { code: 'TARGET_NOT_BANNED' } };
      bans.delete(bannedUser.id);
      tellOf(strike.expiresAt ? 'untimeout' : 'unban', bannedUser, channel, service);
      return { ban: { ...strike, bannedUser, isPermanent: strike.expiresAt === null } };
    }),
    deleteChatMessage: asModerator(
      ({ messageID = '' }, channel, { world, service }) => {
        service.sayInChat(channel.login, deleteMessage(world, channel, messageID, '', ''));
        return { responseCode: 'SUCCESS', message: { id: messageID } };
      },
      { responseCode: 'FORBIDDEN' },
    ),
    modUser: office('moderators', true, 'targetLogin', 'target'),
    unmodUser: office('moderators', false, 'targetLogin', 'target'),
    grantVIP: office('vips', true, 'granteeLogin', 'grantee'),
    revokeVIP: office('vips', false, 'revokeeLogin', 'revokee'),
    updateChatSettings: asModerator((input, channel, { world, service }) => {
      for (const text of commandsOf(input)) {
        const [command = '', argument] = text.split(' ');
        for (const line of setModes(world, channel, command, argument) ?? []) {
          service.sayInChat(channel.login, line);
        }
      }
      return { chatSettings: chatSettingsOf(channel, world) };
    }),
  },
};
