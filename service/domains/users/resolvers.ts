/*
 * Answers who the viewer is, looks up other users, and keeps the viewer's block list. Both
 * mutations report failures as an error code in the result instead of throwing, and change the
 * list only after their checks.
 */
import type { Resolvers } from '../../part';
import type { WorldUser } from '../../world';

export const resolvers: Resolvers = {
  Query: {
    currentUser: (_source, _args, { viewer }) => viewer,
    user(_source, { id, login }, { viewer, world }) {
      if (id === undefined && login === undefined) return viewer;
      // An id that is found wins over the login; the login is tried only when the id finds nobody.
      return world.users.get(String(id)) ?? world.userByLogin(login ?? '');
    },
  },
  User: {
    // What the viewer is to this user. Each domain answers its own fields of `UserSelfConnection`.
    self: (user: WorldUser, _args, { viewer }) => viewer && { user },
  },
  Mutation: {
    blockUser: (_source, { input }, { world, viewer }) => {
      const targetUser = world.users.get(input.targetUserID);
      if (!viewer || !targetUser) return { error: { code: 'TARGET_USER_NOT_FOUND' } };
      // Compares objects, not ids, so the list must hold the same objects as `world.users`.
      if (blockedBy(viewer).includes(targetUser))
        return { targetUser, error: { code: 'TARGET_ALREADY_BLOCKED' } };
      viewer.blockedUsers = [...blockedBy(viewer), targetUser];
      return { targetUser };
    },
    unblockUser: (_source, { input }, { world, viewer }) => {
      const targetUser = world.users.get(input.targetUserID);
      if (!viewer || !targetUser) return { error: { code: 'TARGET_USER_NOT_FOUND' } };
      if (!blockedBy(viewer).includes(targetUser))
        return { targetUser, error: { code: 'TARGET_NOT_BLOCKED' } };
      viewer.blockedUsers = blockedBy(viewer).filter((user) => user !== targetUser);
      return { targetUser };
    },
  },
};

/**
 * The cast checks nothing at run time: the viewer must already have an array here, or `includes`
 * throws.
 */
const blockedBy = (viewer: WorldUser) => viewer.blockedUsers as WorldUser[];
