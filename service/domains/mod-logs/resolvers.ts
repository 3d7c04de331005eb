/*
 * Answers the mod log queries and the mutations for moderators' comments. `viewerCardModLogs`
 * resolves the user and the channel and decides once whether the viewer moderates there; the
 * fields below it receive that `Logs` object and rely on its flag. Refused reads return an error
 * object in place of the list, while refused mutations throw.
 */
import { mayModerate } from '../../chat/rules';
import { pageOf } from '../../graphql/fields';
import type { GraphQLRequest, Resolver, Resolvers } from '../../part';
import type { World, WorldUser } from '../../world';
import { ACTION_LISTS, targetedActionsOf } from './actions';
import { addComment, notSharingOf, ownCommentsOf, removeComment, sharedCommentsOf } from './comments';
import { loggedMessagesOf } from './messages';

const MAX_COMMENT_LENGTH = 500;

interface Logs {
  user: WorldUser;
  channel: WorldUser;
  /**
   * Speaks of the viewer who asks, not of `user`, whose logs are shown.
   */
  isModerator: boolean;
}

const unauthorized = (__typename: string) => ({ __typename, code: 'UNAUTHORIZED' });

/** A list that only moderators may read. */
const moderatorsList =
  (
    connection: string,
    error: string,
    read: (world: World, user: WorldUser, channel: WorldUser) => unknown[],
  ): Resolver =>
  ({ user, channel, isModerator }: Logs, args, { world }) => {
    if (!isModerator) return unauthorized(error);
    const items = read(world, user, channel);
    // `count` is the length of the whole list, taken before `pageOf` cuts out a page.
    return { __typename: connection, count: items.length, ...pageOf(items, args) };
  };

/**
 * `targetedActionsOf` gives the type in upper case, so the action is raised too before comparing:
 * 'ban' is looked for as 'BAN'.
 */
const actionList = (action: string) =>
  moderatorsList('ModLogsTargetedActionsConnection', 'ModLogsTargetedActionsError', (...place) =>
    targetedActionsOf(...place).filter(({ type }) => type === action.toUpperCase()),
  );

/**
 * Returns the channel and the viewer as `author`, in the shape that `createModeratorComment`
 * spreads into the new comment.
 */
function requireModerator(channelID: string, { world, viewer }: GraphQLRequest) {
  const channel = world.users.get(channelID);
  if (!viewer || !channel || !mayModerate(world, viewer, channel)) throw new Error('unauthorized');
  return { channel, author: viewer };
}

export const resolvers: Resolvers = {
  Query: {
    viewerCardModLogs(_root, { channelID, targetID }, { world, viewer }): Logs | null {
      const [user, channel] = [world.users.get(targetID), world.users.get(channelID)];
      if (!user || !channel) return null;
      return { user, channel, isModerator: viewer !== null && mayModerate(world, viewer, channel) };
    },
  },
  ViewerCardModLogs: {
    messages(
      { user, channel, isModerator }: Logs,
      { first = 50, after, excludeModActions },
      { world, viewer },
    ) {
      // Users may read their own messages without being moderators. The next line leaves out the
      // moderators' actions for them, whatever `excludeModActions` says.
      if (!isModerator && viewer !== user) return unauthorized('ViewerCardModLogsMessagesError');
      const { nodes, count } = loggedMessagesOf(world, user, channel, isModerator && !excludeModActions);
      return { __typename: 'ViewerCardModLogsMessagesConnection', count, ...pageOf(nodes, { first, after }) };
    },
    ...Object.fromEntries(
      Object.entries(ACTION_LISTS).map(([field, [action]]) => [field, actionList(action)]),
    ),
    comments: moderatorsList('ModLogsCommentConnection', 'ModLogsCommentsError', ownCommentsOf),
    sharedComments: moderatorsList(
      'SharedModLogsCommentConnection',
      'SharedModLogsCommentsError',
      sharedCommentsOf,
    ),
  },
  Channel: { moderationSettings: ({ owner }) => ({ owner, canAccessViewerCardModLogs: true }) },
  ModerationSettings: {
    bansSharingSettings: ({ owner }, _args, { world, viewer }) =>
      viewer && mayModerate(world, viewer, owner)
        ? {
            __typename: 'BansSharingSettings',
            id: owner.id,
            isModCommentsSharingDisabled: notSharingOf(world).has(owner),
          }
        : unauthorized('BansSharingSettingsError'),
  },
  Mutation: {
    createModeratorComment(_root, { input: { channelID, targetID, text, isShareable } }, request) {
      const origin = requireModerator(channelID, request);
      const target = request.world.users.get(targetID);
      // The length is measured before trimming: 500 characters pass and 501 do not, spaces
      // included. A text of spaces alone is refused, and an accepted one is stored as it was
      // typed.
      if (!target || !text.trim() || text.length > MAX_COMMENT_LENGTH) throw new Error('invalid comment');
      return {
        comment: addComment(request.world, { ...origin, target, text, isShareable: isShareable === true }),
      };
    },
    // The comment must belong to the channel whose moderator is asking. The id of another
    // channel's comment matches nothing and gives an undefined `comment`.
    deleteModeratorComment: (_root, { input }, request) => ({
      comment: removeComment(request.world, requireModerator(input.channelID, request).channel, input.ID),
    }),
  },
};
