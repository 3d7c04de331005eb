import { perWorld, rolesIn, type World, type WorldUser } from '../../world';

/** A badge that everybody may wear, so that there is always a choice. */
const FREE_BADGE = 'no_audio/1';
const CHANNEL_BADGES = ['zibs/100', 'sub-gifter/1', 'watch-streak/10'];

const earnedOf = perWorld(() => new Map<string, Set<string>>());

/** The badges that a user may wear everywhere. One that was worn once stays available, Nimbo's only to members. */
export function globalBadgesOf(world: World, user: WorldUser): string[] {
  const earned = new Set([...(earnedOf(world).get(user.id) ?? []), ...user.chatBadges, FREE_BADGE]);
  if (!user.hasNimbo) earned.delete('nimbo/1');
  earnedOf(world).set(user.id, earned);
  return [...earned];
}

/** Makes a badge ("set/version") available to a user everywhere. */
export function grantGlobalBadge(world: World, user: WorldUser, name: string): void {
  earnedOf(world).set(user.id, new Set([...globalBadgesOf(world, user), name]));
}

export const channelBadgesOf = (world: World, user: WorldUser, channel: WorldUser): string[] => [
  ...new Set([
    ...(channel.isPartner ? CHANNEL_BADGES : []),
    ...Object.values(user.earnedBadges?.[channel.id] ?? {}).flatMap((name) => name ?? []),
    ...globalBadgesOf(world, user),
  ]),
];

/** Sets a user's badge of one set in a channel. They wear it, unless they have chosen a badge of another set. */
export function upgradeChannelBadge(
  user: WorldUser,
  channel: WorldUser,
  set: string,
  name: string | undefined,
): void {
  user.earnedBadges ??= {};
  user.earnedBadges[channel.id] = { ...user.earnedBadges[channel.id], [set]: name };
  const choice = choiceOf(user, channel);
  if (!choice.badge || choice.badge.startsWith(`${set}/`)) choice.badge = name;
}

/** A room's first moderator may also wear the lead moderator's badge. */
export function roleBadgesOf(world: World, user: WorldUser, channel: WorldUser): string[] {
  const [lead] = world.roomOf(channel.id).moderators;
  return [...rolesIn(world, user, channel), ...(lead === user.id ? ['lead_moderator/1'] : [])];
}

export function choiceOf(user: WorldUser, channel: WorldUser) {
  user.badgeChoices ??= {};
  const choice = user.badgeChoices[channel.id] ?? {};
  user.badgeChoices[channel.id] = choice;
  return choice;
}
