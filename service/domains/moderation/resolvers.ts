/*
 * Answers the GraphQL queries and mutations for bans, warnings, deleted messages and chat
 * settings. Mutations for moderators pass through `asModerator`, which settles the channel and the
 * viewer's right first; the handler then checks its target and input, and only then calls an
 * action that changes state and sends the pushes. Answers are built after the action, so they show
 * the new state. Refusals are returned as codes in the answer, not thrown.
 */
import { readSeconds, setModes } from '../../chat/commands';
import { mayModerate } from '../../chat/rules';
import type { GraphQLRequest, Resolver, Resolvers } from '../../part';
import type { World, WorldUser } from '../../world';
import { chatSettingsOf } from '../chat';
import { acknowledgeWarning, banUser, removeMessage, unbanUser, warnUser } from './actions';
import { actionsAgainst } from './history';
import { roleResolvers } from './roles';
import { areValidSettings, changeSettings } from './settings';
import { warningOf } from './warnings';

/** The details of a ban or a timeout that still counts. */
function exclusionOf(user: WorldUser, channelId: string, world: World) {
  const strike = world.roomOf(channelId).bans.get(user.id);
  // An entry without an expiry is a ban and counts until it is lifted; no entry at all gives
  // undefined.
  if (!strike?.expiresAt) return strike && { banDetails: strike };
  const expiresInMs = Date.parse(strike.expiresAt) - world.now();
  // Thirty seconds before its end a timeout reports 30000. From the end on it no longer counts,
  // even if its entry is still in the map.
  return expiresInMs > 0 ? { timeoutDetails: { ...strike, expiresInMs } } : undefined;
}

function strikesOf(user: WorldUser | null | undefined, channelId: string, world: World) {
  if (!user) return null;
  const exclusion = exclusionOf(user, channelId, world);
  const warningDetails = warningOf(world, user, channelId);
  // A warning alone is enough for an answer; null means the user has neither a warning nor a ban
  // or timeout that counts.
  if (!exclusion && !warningDetails) return null;
  const roomOwner = world.users.get(channelId);
  // Spreading an undefined exclusion adds nothing, so at most one of `banDetails` and
  // `timeoutDetails` appears.
  return { id: `${user.id}-${channelId}`, moderatedUser: user, roomOwner, ...exclusion, warningDetails };
}

function banStatusOf(bannedUser: WorldUser | undefined, channel: WorldUser | undefined, world: World) {
  const found = bannedUser && channel && world.roomOf(channel.id).bans.get(bannedUser.id);
  if (!found) return null;
  // Who gave the ban is taken from the history, where the last ban or timeout recorded is the one
  // in force. If none was recorded, the moderator stays undefined.
  const given = actionsAgainst(world, bannedUser, channel).findLast(
    ({ action }) => action === 'ban' || action === 'timeout',
  );
  return { ...found, bannedUser, moderator: given?.by, isPermanent: found.expiresAt === null };
}

/**
 * Fourteen days, or 1,209,600 seconds; exactly that many are still allowed.
 */
const MAX_TIMEOUT_SECONDS = 14 * 86_400;

/** Wraps a moderator-only mutation; everybody else gets a refusal. */
const asModerator =
  (
    run: (input: Record<string, string>, channel: WorldUser, request: GraphQLRequest) => unknown,
    refused: unknown = { error: { code: 'FORBIDDEN' } },
  ): Resolver =>
  (_source, { input }, request) => {
    // An unknown channel, a viewer who isn't logged in and one who doesn't moderate the channel
    // all get the same refusal, so `run` can rely on its channel and on a viewer.
    const { viewer, world } = request;
    const channel = world.users.get(input.channelID);
    return viewer && channel && mayModerate(world, viewer, channel) ? run(input, channel, request) : refused;
  };

/** Why a user can't be moderated, or null. */
function protectionOf(user: WorldUser, channel: WorldUser, { viewer, world }: GraphQLRequest): string | null {
  // Comes first, so broadcasters who target themselves get this code and not the next.
  if (user === viewer) return 'TARGET_IS_SELF';
  if (user === channel) return 'TARGET_IS_BROADCASTER';
  // Only the broadcaster may act against a moderator; moderators can't act against each other.
  return viewer !== channel && world.roomOf(channel.id).moderators.has(user.id) ? 'TARGET_IS_MOD' : null;
}

const MODE_FIELDS = {
  isEmoteOnlyModeEnabled: 'emoteonly',
  isSubscribersOnlyModeEnabled: 'subscribers',
  isUniqueChatModeEnabled: 'uniquechat',
};

/** Changed chat settings as the room's commands: "slow 30". */
function commandsOf(input: Record<string, unknown>): string[] {
  // Fields left out give no command, so the other modes stay as they are. Emote-only false with
  // slow mode 30 becomes "emoteonlyoff" and "slow 30".
  const { followersOnlyDurationMinutes: minutes, slowModeDurationSeconds: seconds } = input;
  const commands = Object.entries(MODE_FIELDS).flatMap(([field, command]) =>
    input[field] === undefined ? [] : [input[field] ? command : `${command}off`],
  );
  if (minutes !== undefined) {
    // Zero minutes is a real setting, "followers 0m"; only null or a negative number turns the
    // mode off.
    commands.push(minutes === null || Number(minutes) < 0 ? 'followersoff' : `followers ${minutes}m`);
  }
  // Here zero turns the mode off, just as null does.
  if (seconds !== undefined) commands.push(seconds ? `slow ${seconds}` : 'slowoff');
  return commands;
}

export const resolvers: Resolvers = {
  Query: {
    chatModeratorStrikeStatus: (_source, { channelID, userID }, { world }) =>
      strikesOf(world.users.get(userID), channelID, world),
    chatRoomBanStatus: (_source, { channelID, userID }, { world }) =>
      banStatusOf(world.users.get(userID), world.users.get(channelID), world),
  },
  User: roleResolvers.User,
  UserSelfConnection: {
    // The parent's user is the channel; the strikes are the viewer's own, and null without a
    // viewer.
    chatModeratorStrikeStatus: ({ user }, _args, { viewer, world }) => strikesOf(viewer, user.id, world),
  },
  Mutation: {
    banUserFromChatRoom: asModerator((input, channel, request) => {
      const { world, service } = request;
      const { expiresIn, reason } = input;
      const bannedUser = world.userByLogin(input.bannedUserLogin ?? '');
      if (!bannedUser) return { error: { code: 'TARGET_NOT_FOUND' } };
      const code = protectionOf(bannedUser, channel, request);
      if (code) return { error: { code } };
      // Without a duration the seconds stay undefined, which makes it a permanent ban.
      const seconds = expiresIn ? readSeconds(expiresIn, 1) : undefined;
      // Written as a negated range so that NaN, which fails both comparisons, is refused as well.
      if (seconds !== undefined && !(seconds >= 1 && seconds <= MAX_TIMEOUT_SECONDS))
        return { error: { code: 'DURATION_INVALID' } };
      // Only a permanent ban stands in the way. Somebody timed out can be given another timeout or
      // a ban.
      if (world.roomOf(channel.id).bans.get(bannedUser.id)?.expiresAt === null)
        return { error: { code: 'TARGET_ALREADY_BANNED' } };
      banUser(service, { user: bannedUser, channel, by: request.viewer }, seconds, reason ?? '');
      return { ban: banStatusOf(bannedUser, channel, world) };
    }),
    unbanUserFromChatRoom: asModerator((input, channel, request) => {
      const { world, service } = request;
      const bannedUser = world.userByLogin(input.bannedUserLogin ?? '');
      if (!bannedUser) return { error: { code: 'TARGET_NOT_FOUND' } };
      const strike = unbanUser(service, { user: bannedUser, channel, by: request.viewer });
      if (!strike) return { error: { code: 'TARGET_NOT_BANNED' } };
      // Built from the returned strike, because its entry is gone from the room and `banStatusOf`
      // would find nothing.
      return { ban: { ...strike, bannedUser, isPermanent: strike.expiresAt === null } };
    }),
    warnUserInChatRoom: asModerator((input, channel, request) => {
      const user = request.world.userByLogin(input.targetUserLogin ?? '');
      if (!user) return { error: { code: 'TARGET_NOT_FOUND' } };
      const code = protectionOf(user, channel, request);
      if (code) return { error: { code } };
      const act = { user, channel, by: request.viewer };
      // Accepts one rule or a list: "Be kind" and a list holding it both end up as a list of one.
      const rules = [input.chatRulesCited ?? []].flat();
      return { warnedUser: user, warningDetails: warnUser(request.service, act, input.reason ?? '', rules) };
    }),
    acknowledgeChatWarning(_source, { input }, { service, world, viewer }) {
      const channel = world.users.get(input.channelID);
      if (!viewer || !channel) return { error: { code: 'FORBIDDEN' } };
      // A timeout that has run out doesn't count here, so the warning can then be acknowledged.
      if (exclusionOf(viewer, channel.id, world)) {
        return { error: { code: 'ACTIVE_BAN_PREVENTING_WARN_ACKNOWLEDGEMENT' } };
      }
      // Does nothing if there is no warning, and the answer is still a success.
      acknowledgeWarning(service, viewer, channel);
      return { error: null };
    },
    deleteChatMessage: asModerator(
      ({ messageID = '' }, channel, request) => {
        const { world, service } = request;
        const said = world.roomOf(channel.id).messages.find(({ id }) => id === messageID);
        const author = said && world.users.get(said.userId);
        const protection = author && protectionOf(author, channel, request);
        // `TARGET_IS_SELF` is let through on purpose of the checks below: people who moderate may
        // delete their own messages, the broadcaster included.
        if (protection === 'TARGET_IS_BROADCASTER') return { responseCode: protection };
        // This mutation's answer spells the code differently from the ban and warning mutations.
        if (protection === 'TARGET_IS_MOD') return { responseCode: 'TARGET_IS_MODERATOR' };
        removeMessage(service, channel, messageID, request.viewer);
        return { responseCode: 'SUCCESS', message: { id: messageID } };
      },
      { responseCode: 'FORBIDDEN' },
    ),
    ...roleResolvers.Mutation,
    updateChatSettings: asModerator((input, channel, { world, service }) => {
      // Refused before anything is stored, so invalid input changes neither settings nor modes.
      if (!areValidSettings(input)) return { error: { code: 'INVALID_SETTINGS' } };
      changeSettings(service, channel, input);
      for (const text of commandsOf(input)) {
        // "slow 30" splits into the command and its argument; "slowoff" has no argument. The lines
        // that `setModes` returns go to chat, so clients there learn of the new mode.
        const [command = '', argument] = text.split(' ');
        for (const line of setModes(world, channel, command, argument) ?? []) {
          service.sayInChat(channel.login, line);
        }
      }
      return { chatSettings: chatSettingsOf(channel, world) };
    }),
  },
};
