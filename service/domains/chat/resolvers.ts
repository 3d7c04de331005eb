/*
 * Resolves badges, chat settings and a user's standing in a channel, and takes in sent messages.
 * Badges and settings are worked out on each query from the world and the channel's room, so
 * nothing is cached here. A sent message first gets a verdict from admitMessage, and only an
 * admitted one becomes a chat line for sayInSharedChat.
 */
import { randomUUID } from 'node:crypto';
import { messageLine } from '../../chat/lines';
import { admitMessage } from '../../chat/rules';
import type { Resolvers } from '../../part';
import type { World, WorldUser } from '../../world';
import { sayInSharedChat } from '../shared-chat';

/** Partners have a subscriber's badge of their own. */
const subscriberBadges = (channel: WorldUser, world: World) =>
  world.badges
    .filter(({ setID }) => setID === 'subscriber')
    .map((badge) => ({
      ...badge,
      id: `${badge.id}/${channel.id}`,
      imageURL: `/images/badge/subscriber/${badge.version}/${channel.login}.svg`,
    }));

export function badgesOf(user: WorldUser, channel: WorldUser, world: World) {
  // The channel's own subscriber badges come first because find takes the first match, so they
  // hide general ones of the same set and version. A name such as "zibs/1000" that matches no
  // badge is dropped by flatMap.
  const known = [...(channel.isPartner ? subscriberBadges(channel, world) : []), ...world.badges];
  return world
    .badgesIn(user, channel)
    .flatMap((name) => known.find(({ setID, version }) => name === `${setID}/${version}`) ?? []);
}

export function chatSettingsOf(channel: WorldUser, world: World) {
  const { modes } = world.roomOf(channel.id);
  // Order matters: the channel's own chatSettings can replace the defaults above the spread, but
  // not the room's modes below it. A slow mode of 0 becomes null, while followersOnly keeps 0 as a
  // real value and only a negative number means off.
  return {
    chatDelayMs: 0,
    vodederLevel: 1,
    rules: ['Be kind.', 'No spoilers.', 'English or the language of the stream.'],
    accountVerificationOptions: { emailVerificationMode: 'NONE', phoneVerificationMode: 'NONE' },
    ...(channel.chatSettings as object | undefined),
    slowModeDurationSeconds: modes.slow || null,
    followersOnlyDurationMinutes: modes.followersOnly < 0 ? null : modes.followersOnly,
    isEmoteOnlyModeEnabled: modes.emoteOnly,
    isSubscribersOnlyModeEnabled: modes.subscribersOnly,
    isUniqueChatModeEnabled: modes.uniqueChat,
  };
}

export const resolvers: Resolvers = {
  User: {
    chatSettings: (channel: WorldUser, _args, { world }) => chatSettingsOf(channel, world),
    broadcastBadges: (channel: WorldUser, _args, { world }) =>
      channel.isPartner ? subscriberBadges(channel, world) : [],
    // An unknown channel id falls back to the user's own channel.
    displayBadges: (user, { channelID }, { world }) =>
      badgesOf(user, world.users.get(channelID) ?? user, world),
    isModerator: (user, { channelID }, { world }) => world.roomOf(channelID).moderators.has(user.id),
  },
  UserSelfConnection: {
    // Here user is the channel and viewer the person who wears the badges.
    displayBadges: ({ user }, _args, { viewer, world }) => viewer && badgesOf(viewer, user, world),
    isModerator: ({ user }, _args, { viewer, world }) =>
      viewer && world.roomOf(user.id).moderators.has(viewer.id),
    isVIP: ({ user }, _args, { viewer, world }) => viewer && world.roomOf(user.id).vips.has(viewer.id),
    isEditor: ({ user }, _args, { viewer }) =>
      user === viewer || Boolean(user.editorLogins?.includes(viewer?.login)),
    isFirstTimeChatter: () => false,
  },
  Mutation: {
    sendChatMessage: (_source, { input }, { viewer, world, service }) => {
      const channel = world.users.get(input.channelID);
      const text = String(input.message).trim();
      // A missing login, an unknown channel and a message of nothing but spaces all get the same
      // reason.
      if (!viewer || !channel || !text) return { dropReason: 'NOT_AUTHORIZED' };
      const id = randomUUID();
      const verdict = admitMessage(service, { id, user: viewer, channel, text });
      // A withheld message is answered with its id like a sent one, but no line is said in chat.
      // The id was made before the verdict so that both refer to the same message.
      if (verdict) return verdict === 'withheld' ? { message: { id } } : { dropReason: verdict.dropReason };
      const tags = {
        id,
        'client-nonce': input.nonce,
        nonce: input.nonce,
        'reply-parent-msg-id': input.replyParentMessageID,
      };
      sayInSharedChat(service, channel, messageLine(world, viewer, channel, text, tags));
      return { message: { id } };
    },
  },
};
