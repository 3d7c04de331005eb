/*
 * Gives and takes the roles of moderator, lead moderator and VIP. The role mutations are all made
 * by `changeRole`, which runs one fixed series of checks with each mutation's own error codes and
 * then calls `setRole`, the one place here that changes a role and pushes the news. Moderators and
 * VIPs live in the room, lead moderators in a map of this module, and `holdersOf` hides that
 * difference. `setRole` itself checks nothing, so its callers decide who may act.
 */
import { modLog, selfRoleChange } from '#app/pubsub/topics';
import { isExcluded } from '../../chat/rules';
import type { Resolver, Resolvers, ServiceContext } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';
import type { Act } from './history';

type Role = 'mod' | 'leadmod' | 'vip';

const MAX_LEAD_MODERATORS = 3;

const leadModeratorsOf = perWorld(() => new Map<string, Set<string>>());

/** When a user became a moderator, by channel id and user id. Those who were one from the start are missing. */
const grantTimesOf = perWorld(() => new Map<string, string>());

/**
 * Returns the live set, not a copy: adding to it or deleting from it changes who holds the role.
 */
function holdersOf(world: World, channel: WorldUser, role: Role): Set<string> {
  if (role !== 'leadmod') return world.roomOf(channel.id)[role === 'mod' ? 'moderators' : 'vips'];
  const holders = leadModeratorsOf(world).get(channel.id) ?? new Set();
  // A set made just now has to be stored, or the first lead moderator added to it would be lost.
  leadModeratorsOf(world).set(channel.id, holders);
  return holders;
}

/** Gives or takes a role, and pushes the change to its holder and to the channel's moderators. */
export function setRole(
  { world, publish }: ServiceContext,
  { user, channel, by }: Act,
  role: Role,
  isGiven: boolean,
): void {
  holdersOf(world, channel, role)[isGiven ? 'add' : 'delete'](user.id);
  // Granting again overwrites the time. Taking the role leaves it, which doesn't show, as `mods`
  // looks up current holders only.
  if (role === 'mod' && isGiven)
    grantTimesOf(world).set(`${channel.id}:${user.id}`, new Date(world.now()).toISOString());
  // Every lead moderator is a moderator.
  if (role === 'leadmod' && isGiven) holdersOf(world, channel, 'mod').add(user.id);
  // The other half of that rule: losing the moderator role ends the lead role too. Losing only the
  // lead role leaves a moderator.
  if (role === 'mod' && !isGiven) holdersOf(world, channel, 'leadmod').delete(user.id);
  // Lead moderators share the moderator types, so only `moderation_action` tells them apart:
  // giving the role sends "moderator_added" with "leadmod", taking it "moderator_removed" with
  // "unleadmod".
  const payload = {
    type: `${role === 'vip' ? 'vip' : 'moderator'}_${isGiven ? 'added' : 'removed'}`,
    data: {
      moderation_action: isGiven ? role : `un${role}`,
      target_user_id: user.id,
      target_user_login: user.login,
      created_by: by?.login,
    },
  };
  publish(selfRoleChange(user.id, channel.id), payload);
  // Read after the change, so somebody who has just lost the moderator role is no longer among the
  // recipients.
  for (const id of new Set([channel.id, ...holdersOf(world, channel, 'mod')])) {
    // The holder has already had this payload on their own topic.
    if (id !== user.id) publish(modLog(id, channel.id), payload);
  }
}

interface RoleChange {
  role: Role;
  isGiven: boolean;
  /**
   * May find nobody; `changeRole` then answers with the `notFound` code.
   */
  find(input: Record<string, string>, world: World): WorldUser | null | undefined;
  /** The error code for each refusal. Without `isBanned` and the like, that check is skipped. */
  codes: Record<'forbidden' | 'notFound' | 'unchanged', string> &
    Partial<Record<'isOwner' | 'isBanned' | 'isFull', string>>;
  /**
   * Called for refusals too, with `isChanged` false and perhaps no user, so it has to cope with
   * both.
   */
  payload(user: WorldUser | null | undefined, isChanged: boolean): object;
}

/** A role mutation, which only the channel's owner may run. */
const changeRole =
  ({ role, isGiven, find, codes, payload }: RoleChange): Resolver =>
  (_source, { input }, { service, world, viewer }) => {
    const channel = world.users.get(input.channelID);
    const user = find(input, world);
    // A refusal has the same fields as a success plus the error, so clients read both alike.
    const refuse = (code: string) => ({ channel, ...payload(user, false), error: { code } });
    // Comparing with the channel itself shuts out moderators, lead ones included, and viewers who
    // aren't logged in.
    if (!channel || viewer !== channel) return refuse(codes.forbidden);
    if (!user) return refuse(codes.notFound);
    const holders = holdersOf(world, channel, role);
    if (codes.isOwner && user === channel) return refuse(codes.isOwner);
    // One comparison serves both directions: giving is refused if the user has the role, taking if
    // they don't.
    if (holders.has(user.id) === isGiven) return refuse(codes.unchanged);
    if (codes.isBanned && isExcluded(world, user, channel)) return refuse(codes.isBanned);
    // With three lead moderators a fourth is refused. This comes after the check for an unchanged
    // role, so assigning one of the three again reports that instead.
    if (codes.isFull && holders.size >= MAX_LEAD_MODERATORS) return refuse(codes.isFull);
    setRole(service, { user, channel, by: viewer }, role, isGiven);
    return { channel, ...payload(user, true) };
  };

const byLogin =
  (field: string): RoleChange['find'] =>
  (input, world) =>
    world.userByLogin(input[field] ?? '');
const byId: RoleChange['find'] = (input, world) => world.users.get(input.targetUserID ?? '');

/**
 * An id without a user in the world is dropped, since `flatMap` flattens the empty list away.
 */
const rosterOf = (world: World, channel: WorldUser, role: Role): WorldUser[] =>
  [...holdersOf(world, channel, role)].flatMap((id) => world.users.get(id) ?? []);

export const roleResolvers = {
  User: {
    // Moderators without a recorded grant show their account's creation time instead. They count
    // as active if they are the viewer, are marked as on duty or have a message in the room's
    // current list.
    mods: (channel: WorldUser, _args, { world, viewer }) =>
      rosterOf(world, channel, 'mod').map((node) => ({
        node,
        grantedAt: grantTimesOf(world).get(`${channel.id}:${node.id}`) ?? node.createdAt,
        isActive:
          node === viewer ||
          node.isOnDuty === true ||
          world.roomOf(channel.id).messages.some(({ userId }) => userId === node.id),
      })),
    vips: (channel: WorldUser, _args, { world }) => rosterOf(world, channel, 'vip'),
  },
  Mutation: {
    modUser: changeRole({
      role: 'mod',
      isGiven: true,
      find: byLogin('targetLogin'),
      codes: {
        forbidden: 'FORBIDDEN',
        notFound: 'TARGET_NOT_FOUND',
        unchanged: 'TARGET_ALREADY_MOD',
        isOwner: 'TARGET_IS_INVALID',
        isBanned: 'TARGET_IS_CHAT_BANNED',
      },
      // The user is returned under the name this mutation's answer uses; the VIP mutations below
      // do the same with theirs.
      payload: (target) => ({ target }),
    }),
    unmodUser: changeRole({
      role: 'mod',
      isGiven: false,
      find: byLogin('targetLogin'),
      codes: { forbidden: 'FORBIDDEN', notFound: 'TARGET_NOT_FOUND', unchanged: 'TARGET_NOT_MOD' },
      payload: (target) => ({ target }),
    }),
    grantVIP: changeRole({
      role: 'vip',
      isGiven: true,
      find: byLogin('granteeLogin'),
      codes: {
        forbidden: 'FORBIDDEN',
        notFound: 'GRANTEE_NOT_FOUND',
        unchanged: 'GRANTEE_ALREADY_VIP',
        isOwner: 'FORBIDDEN',
        isBanned: 'GRANTEE_CHAT_BANNED',
      },
      payload: (grantee) => ({ grantee }),
    }),
    revokeVIP: changeRole({
      role: 'vip',
      isGiven: false,
      find: byLogin('revokeeLogin'),
      codes: { forbidden: 'FORBIDDEN', notFound: 'REVOKEE_NOT_FOUND', unchanged: 'REVOKEE_NOT_VIP' },
      payload: (revokee) => ({ revokee }),
    }),
    assignChannelRole: changeRole({
      role: 'leadmod',
      isGiven: true,
      find: byId,
      codes: {
        forbidden: 'PERMISSION_DENIED',
        notFound: 'CANNOT_BE_ASSIGNED',
        unchanged: 'ALREADY_ASSIGNED',
        isOwner: 'CANNOT_ASSIGN_BROADCASTER_A_ROLE',
        isBanned: 'USER_IS_BANNED',
        isFull: 'ROLE_COUNT_LIMIT_REACHED',
      },
      // The lead role's answers carry a flag in place of the user: true after a change, false with
      // each refusal.
      payload: (_user, isAssigned) => ({ isAssigned }),
    }),
    unassignChannelRole: changeRole({
      role: 'leadmod',
      isGiven: false,
      find: byId,
      codes: { forbidden: 'PERMISSION_DENIED', notFound: 'NOT_ASSIGNED', unchanged: 'NOT_ASSIGNED' },
      payload: (_user, isUnassigned) => ({ isUnassigned }),
    }),
  },
} satisfies Resolvers;
