import { collaborationGroup } from '#app/pubsub/topics';
import type { ServiceContext } from '../../part';
import { perWorld, type WorldUser } from '../../world';

interface Group {
  id: string;
  /** The members, the host first. */
  collaborators: { id: string; role: string; status: string; user: WorldUser }[];
}

const stateOf = perWorld(() => ({ groupsStarted: 0 }));

export const groupOf = (channel: WorldUser) => channel.collaboration as Group | null | undefined;

function requireGroup(channel: WorldUser): Group {
  const group = groupOf(channel);
  if (!group) throw new Error(`${channel.login} has no guests`);
  return group;
}

function addMember(group: Group, user: WorldUser, role: string): void {
  group.collaborators.push({ id: `${group.id}-${user.id}`, role, status: 'ACTIVE', user });
  user.collaboration = group;
}

/** Sends the group's members to the viewers of each of them. */
function publishMembers(service: ServiceContext, { id, collaborators }: Group, type: string): void {
  const users = collaborators.map(({ user, role, status }) => ({
    user_id: user.id,
    login: user.login,
    display_name: user.displayName,
    primary_color_hex: user.primaryColorHex,
    role,
    status,
  }));
  for (const { user } of collaborators) {
    service.publish(collaborationGroup(user.id), { type, data: { group_id: id, users } });
  }
}

function release(service: ServiceContext, group: Group, user: WorldUser, type: string): void {
  user.collaboration = null;
  service.publish(collaborationGroup(user.id), { type, data: { group_id: group.id } });
}

/** Adds a guest to the channel's group, and starts one if there is none. */
export function addGuest(service: ServiceContext, channel: WorldUser, guest: WorldUser): void {
  if (guest === channel || groupOf(guest)) throw new Error(`${guest.login} can't join`);
  const existing = groupOf(channel);
  const group = existing ?? { id: `group-${++stateOf(service.world).groupsStarted}`, collaborators: [] };
  if (!existing) addMember(group, channel, 'HOST');
  addMember(group, guest, 'GUEST');
  publishMembers(service, group, existing ? 'group-user-added' : 'group-created');
}

export function removeGuest(service: ServiceContext, channel: WorldUser, guest: WorldUser): void {
  const group = groupOf(channel);
  if (!group) return;
  const index = group.collaborators.findIndex(({ user, role }) => user === guest && role === 'GUEST');
  if (index < 0) return;
  group.collaborators.splice(index, 1);
  // "group-user-removed" tells a channel that it is out; those who stay get the new list.
  release(service, group, guest, 'group-user-removed');
  publishMembers(service, group, 'group-updated');
}

export function endGroup(service: ServiceContext, channel: WorldUser): void {
  const group = requireGroup(channel);
  for (const { user } of group.collaborators) release(service, group, user, 'group-disbanded');
}
