/*
 * Decides whether a viewer's message may enter a room. admitMessage first asks the room's own bans
 * and modes, then the domains in turn, and the first objection ends the check. What was admitted
 * is remembered per world, channel and user, and slow mode and unique chat compare the next
 * message with that memory. The helpers on moderators and bans read the same room state.
 */
import type { ChatDraft, ChatRefusal, ChatVerdict, ServiceContext } from '../part';
import { perWorld, type World, type WorldUser } from '../world';

/**
 * Compares the records themselves, so a copy of the channel's user wouldn't count as its owner.
 */
export const mayModerate = (world: World, user: WorldUser, channel: WorldUser): boolean =>
  user === channel || world.roomOf(channel.id).moderators.has(user.id);

/** The ids of everybody who may moderate a channel. */
export const moderatorsOf = (world: World, channel: WorldUser): Set<string> =>
  new Set([channel.id, ...world.roomOf(channel.id).moderators]);

/** Whether a user is banned from a channel's chat, or still timed out. */
export function isExcluded(world: World, user: WorldUser, channel: WorldUser): boolean {
  const ban = world.roomOf(channel.id).bans.get(user.id);
  return ban !== undefined && (ban.expiresAt === null || Date.parse(ban.expiresAt) > world.now());
}

export const refusal = (id: string, text: string): ChatRefusal => ({
  id,
  dropReason: id.toUpperCase(),
  text,
});

interface LastMessage {
  text: string;
  at: number;
}

/** What people said last in each room, for slow mode and unique chat. */
const lastMessagesOf = perWorld(() => new Map<string, LastMessage>());

/** Decides on a viewer's message, by the room's rules and then the domains'. Null lets it into the room. */
export function admitMessage(service: ServiceContext, draft: ChatDraft): ChatVerdict | null {
  const { world, domains } = service;
  const lastMessages = lastMessagesOf(world);
  const place = `${draft.channel.id}:${draft.user.id}`;
  const refused = refusalOf(world, draft, lastMessages.get(place));
  if (refused) return refused;
  for (const domain of domains) {
    const verdict = domain.screenChatMessage?.(draft, service);
    // Returns before the message is recorded, so a refused or withheld one neither restarts slow
    // mode nor counts as said.
    if (verdict) return verdict;
  }
  lastMessages.set(place, { text: draft.text, at: world.now() });
  return null;
}

/** Why the room's bans and modes refuse a message, or null. */
function refusalOf(world: World, draft: ChatDraft, last?: LastMessage): ChatRefusal | null {
  const { user, channel, text } = draft;
  const { modes, bans, vips } = world.roomOf(channel.id);
  const ban = bans.get(user.id);
  if (ban && ban.expiresAt === null) {
    return refusal('msg_banned', 'You are banned from this chat.');
  }
  // Rounded up, so 200 ms left still count as one second; an expired timeout gives 0 or less and
  // passes.
  const secondsLeft = ban?.expiresAt ? Math.ceil((Date.parse(ban.expiresAt) - world.now()) / 1000) : 0;
  if (secondsLeft > 0) {
    return refusal('msg_timedout', `You are timed out for ${secondsLeft} more seconds.`);
  }
  // Stands after the ban checks and before the modes: a banned moderator is refused, but no mode
  // binds moderators and VIPs.
  if (mayModerate(world, user, channel) || vips.has(user.id)) return null;
  const isSubscribed = world.subscriptions.get(user.id)?.has(channel.id) ?? false;
  if (modes.subscribersOnly && !isSubscribed && !draft.passesSubsOnly) {
    return refusal('msg_subsonly', 'Only subscribers may chat here at the moment.');
  }
  const followedAt = world.follows.get(user.id)?.get(channel.id)?.followedAt;
  // Somebody who doesn't follow gets -1, which is below even a limit of 0; a negative limit turns
  // the mode off. With a limit of 10, a follow 4 minutes ago is refused.
  const followedMinutes = followedAt ? (world.now() - Date.parse(followedAt)) / 60_000 : -1;
  if (modes.followersOnly >= 0 && !isSubscribed && followedMinutes < modes.followersOnly) {
    return refusal('msg_followersonly', 'Only followers may chat here at the moment.');
  }
  const emotes = new Set(world.emotes.map(({ token }) => token));
  if (modes.emoteOnly && !text.split(' ').every((word) => emotes.has(word))) {
    return refusal('msg_emoteonly', 'Only emotes may be sent here at the moment.');
  }
  // With slow at 30 and the last message 12.5 seconds ago, 17.5 are left, shown as 18.
  const waitSeconds = last ? modes.slow - (world.now() - last.at) / 1000 : 0;
  if (waitSeconds > 0) {
    const text = `Slow mode is on. You may write again in ${Math.ceil(waitSeconds)} seconds.`;
    return refusal('msg_slowmode', text);
  }
  // Just the person's own last message in this room counts, compared letter for letter.
  if (modes.uniqueChat && last?.text === text) {
    return refusal('msg_r9k', 'Unique chat is on, and this has been said.');
  }
  return null;
}
