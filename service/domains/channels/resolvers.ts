/*
 * Answers channel lookups and permission checks from the world's users. A channel has no record of
 * its own: it is built from its user, with that user kept as `owner`, and field resolvers read
 * that parent. Permissions come from the room's moderator set.
 */
import type { Resolvers } from '../../part';
import type { World, WorldUser } from '../../world';

/**
 * Defaults that a user's own `clipsSettings` would override, because the user is spread after
 * them.
 */
const clipsSettings = {
  isClipsCreationEnabled: true,
  isViewerExportsEnabled: true,
  isViewerExportingEnabled: true,
};

/** A user's channel. The fixtures keep the fields of both on the user. */
const channelOf = (user: WorldUser | null | undefined) =>
  user && { clipsSettings, ...user, __typename: 'Channel', name: user.login, owner: user };

/** Moderators hold every permission except appointing moderators. */
const holds = (world: World, userID: string, channelID: string, permission: string) =>
  userID === channelID ||
  (world.roomOf(channelID).moderators.has(userID) && !permission?.startsWith('moderation.roles.'));

export const resolvers: Resolvers = {
  Query: {
    // An `id` wins over a `name`; an unknown id gives no channel, even if a name came along.
    channel: (_source, { id, name }, { world }) =>
      channelOf(id ? world.users.get(id) : world.userByLogin(name ?? '')),
    moderatedChannels: (_source, _args, { viewer, world }) =>
      viewer && world.channels().filter(({ id }) => world.roomOf(id).moderators.has(viewer.id)),
  },
  User: { channel: channelOf },
  Channel: {
    self: ({ owner }, _args, { viewer }) => viewer && { user: owner },
    // The `userID` comes from the arguments, so this can ask about somebody other than the viewer.
    hasPermission: ({ id }, { userID, permission }, { world }) => holds(world, userID, id, permission),
    hasPermissions: ({ id }, { userID, permissions }, { world }) =>
      permissions.map((permission: string) => ({
        permission,
        hasPermission: holds(world, userID, id, permission),
      })),
  },
};
