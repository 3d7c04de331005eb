/*
 * Carries out chat commands that arrive as GraphQL operations: user search, name colour,
 * announcements, stream markers, whispers and shoutouts. Each mutation checks the viewer and the
 * target first and changes state only after the last refusal, so a refused call leaves nothing
 * behind. Refusals are returned as data, either as `{ error: { code } }` or as a bare string,
 * depending on the mutation. Shoutout cooldowns and whisper nonces are kept per world.
 */
import { randomUUID } from 'node:crypto';
import { shoutout } from '#app/pubsub/topics';
import { eventLine } from '../../chat/lines';
import { mayModerate } from '../../chat/rules';
import type { Resolvers } from '../../part';
import { shoutoutPayload } from '../../push/payloads';
import { addRecord } from '../../records';
import { perWorld, type WorldUser } from '../../world';
import { sayInSharedChat } from '../shared-chat';

/** The colours that need no Nimbo. */
const FREE_COLORS = new Set(
  [
    '0000FF',
    '8A2BE2',
    '5F9EA0',
    'D2691E',
    'FF7F50',
    '1E90FF',
    'B22222',
    'DAA520',
    '008000',
    'FF69B4',
    'FF4500',
    'FF0000',
    '2E8B57',
    '00FF7F',
    '9ACD32',
  ].map((digits) => `#${digits}`),
);
const MAX_ANNOUNCEMENT_LENGTH = 500;
const SHOUTOUT_COOLDOWN_MS = 120_000;

/** When each channel may give its next shoutout. */
const cooldownEndsOf = perWorld(() => new Map<string, number>());
/** The whispers that have been delivered. A repeated one has the same nonce. */
const noncesOf = perWorld(() => new Set<string>());

const namesOf = ({ login, displayName }: WorldUser) => [login, displayName.toLowerCase()];
const refuse = (code: string) => ({ error: { code } });

/**
 * Two refusal shapes are in use here: `refuse` wraps the code in an object, while announcements
 * and shoutouts return the string itself. Callers depend on the shape of each mutation.
 */
export const resolvers: Resolvers = {
  Query: {
    searchUsers(_source, { userQuery }, { world }) {
      const query = String(userQuery).toLowerCase();
      // Offline users count as 0 viewers. The sort is stable, so users with equal counts stay in
      // the order of `world.users`.
      const viewersOf = ({ stream }: WorldUser) => stream?.viewersCount ?? 0;
      // Popular channels come first, even before one of exactly that name.
      return [...world.users.values()]
        .filter((user) => namesOf(user).some((name) => name.startsWith(query)))
        .sort((a, b) => viewersOf(b) - viewersOf(a));
    },
  },
  Mutation: {
    updateChatColorV2(_source, { input }, { viewer }) {
      // Upper case lets one spelling serve both the pattern and `FREE_COLORS`: "#ff69b4" becomes
      // "#FF69B4" and is free, while "ff69b4" without the "#" is invalid.
      const color = String(input.color).toUpperCase();
      if (!viewer) return refuse('UNAUTHORIZED');
      if (!/^#[0-9A-F]{6}$/.test(color)) return refuse('INVALID_COLOR');
      if (!FREE_COLORS.has(color) && !viewer.hasNimbo) return refuse('NIMBO_ONLY_COLOR');
      viewer.chatColor = color;
      return { user: viewer };
    },
    sendAnnouncementMessage(_source, { input: { channelID, message, color } }, { service, world, viewer }) {
      const channel = world.users.get(channelID);
      if (!viewer || !channel || !mayModerate(world, viewer, channel)) return { error: 'UNAUTHORIZED' };
      // The length is taken before trimming, so surrounding spaces count: 500 UTF-16 units pass,
      // 501 are refused.
      if (message.length > MAX_ANNOUNCEMENT_LENGTH) return { error: 'FAILED_MESSAGE_ENFORCEMENTS' };
      const line = eventLine(world, viewer, channel, 'announcement', { color }, message.trim());
      sayInSharedChat(service, channel, line);
      return {};
    },
    createVideoBookmark(_source, { input: { broadcastID, description } }, { world, viewer }) {
      // The broadcast id is looked up among live channels only, so the id of an ended stream gets
      // BROADCASTER_NOT_LIVE before any permission is checked.
      const channel = world.liveChannels().find(({ stream }) => stream?.id === broadcastID);
      if (!channel) return refuse('BROADCASTER_NOT_LIVE');
      if (!viewer || !mayModerate(world, viewer, channel)) return refuse('USER_UNAUTHORIZED');
      if (!channel.stream?.archiveVideo) return refuse('ARCHIVES_DISABLED');
      addRecord(world, 'marker', channel.login, { by: viewer.login, description });
      return { videoBookmark: { id: randomUUID() } };
    },
    sendWhisper(_source, { input: { recipientUserID, message, nonce } }, { world, viewer }) {
      const recipient = world.users.get(recipientUserID);
      if (!viewer || !recipient) return refuse('TARGET_NOT_FOUND');
      // `includes` compares objects, so the block list must hold the very user objects that
      // requests carry as `viewer`.
      if ((recipient.blockedUsers as WorldUser[] | undefined)?.includes(viewer))
        return refuse('NOT_DELIVERED');
      const nonces = noncesOf(world);
      // A retry with a known nonce is answered as a success too, but adds no second record. The
      // nonces of all senders share one set.
      if (!nonces.has(nonce)) addRecord(world, 'whisper', recipient.login, { from: viewer.login, message });
      nonces.add(nonce);
      return { message: { id: randomUUID(), nonce } };
    },
    createShoutout(_source, { input }, { service, world, viewer }) {
      const channel = world.users.get(input.channelID);
      const target = world.users.get(input.targetUserID);
      if (!viewer || !channel || !mayModerate(world, viewer, channel)) return { error: 'PERMISSION_DENIED' };
      if (!channel.stream) return { error: 'OFFLINE_BROADCASTER' };
      // This must come before the next check, or a channel naming itself could get the answer for
      // an invalid target instead.
      if (target === channel) return { error: 'CANNOT_SHOUTOUT_BROADCASTER' };
      if (!target?.broadcastSettings) return { error: 'INVALID_TARGET_CHANNEL' };
      const cooldownEnds = cooldownEndsOf(world);
      const endsAt = cooldownEnds.get(channel.id) ?? 0;
      // The cooldown belongs to the giving channel, whoever the target is. After a shoutout at 0
      // ms the end is 120,000: a call at 119,999 is refused and one at 120,000 goes through.
      if (endsAt > world.now())
        return { error: 'ALREADY_SHOUTING_OUT', cooldownEndsAt: new Date(endsAt).toISOString() };
      // Set only once every check has passed, so a refused shoutout never starts or extends the
      // wait.
      cooldownEnds.set(channel.id, world.now() + SHOUTOUT_COOLDOWN_MS);
      service.publish(shoutout(channel.id), shoutoutPayload(randomUUID(), channel, viewer, target));
      return {};
    },
  },
};
