import type { World, WorldUser } from './types';

/** The badges of the roles that a user holds in a channel, the highest first. */
export function rolesIn(world: World, user: WorldUser, channel: WorldUser): string[] {
  const room = world.roomOf(channel.id);
  return [
    ...(user.id === channel.id ? ['broadcaster/1'] : []),
    ...(room.moderators.has(user.id) ? ['moderator/1'] : []),
    ...(room.vips.has(user.id) ? ['vip/1'] : []),
  ];
}

export function badgesIn(world: World, user: WorldUser, channel: WorldUser): string[] {
  const { role, badge } = user.badgeChoices?.[channel.id] ?? {};
  const roles = rolesIn(world, user, channel);
  const months = world.subscriptions.get(user.id)?.get(channel.id);
  // A chosen badge goes with its role. Lead moderators are moderators.
  const keepsRole = role && roles.includes(role.replace('lead_', ''));
  return [
    ...(keepsRole ? [role] : roles),
    ...(months === undefined ? [] : [`subscriber/${months}`]),
    ...(badge ? [badge] : user.chatBadges),
  ];
}
