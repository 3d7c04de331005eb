/*
 * Connects the GraphQL fields and mutations for restrictions to the functions that hold the rules.
 * The resolvers mostly pick arguments and pass the viewer along; the permission check for changing
 * unban settings is the exception and is made here.
 */
import { mayModerate } from '../../chat/rules';
import type { Resolvers } from '../../part';
import { confirmEmailCode, sendEmailCode } from './email';
import { restrictedReasonsOf } from './reasons';
import {
  cancelRequest,
  createRequest,
  lastRequestOf,
  obstacleOf,
  setUnbanSettings,
  unbanSettingsOf,
} from './unban-requests';

export const resolvers: Resolvers = {
  Channel: {
    unbanRequestsSettings: ({ id }, _args, { world }) => unbanSettingsOf(world, id),
  },
  ChannelSelfEdge: {
    // Uses the same check as `createRequest`, so the offer and the outcome agree, except that the
    // message is examined only on submission.
    canRequestUnban: ({ user }, _args, { world, viewer }) =>
      viewer && obstacleOf(world, viewer.id, user.id) === null,
    lastUnbanRequest: ({ user }, _args, { world, viewer }) =>
      viewer && lastRequestOf(world, viewer.id, user.id),
  },
  UserSelfConnection: {
    chatRestrictedReasons: ({ user }, _args, { world, viewer }) =>
      viewer ? restrictedReasonsOf(world, viewer, user) : [],
  },
  Mutation: {
    updateUnbanRequestsSettings(_root, { input: { channelID, ...changes } }, { world, viewer }) {
      const channel = world.users.get(channelID);
      if (!viewer || !channel || !mayModerate(world, viewer, channel)) return {};
      // The changes are laid over the current settings: sending only `isEnabled: false` keeps the
      // cooldown. The spread also makes a new object, leaving the shared defaults untouched.
      setUnbanSettings(world, channel.id, { ...unbanSettingsOf(world, channel.id), ...changes });
      // Gives the field resolvers of a channel what they read from their parent: `id` for the
      // settings and `owner` for the viewer's own edge.
      return { channel: { id: channel.id, owner: channel } };
    },
    createUnbanRequest: (_root, { input }, request) =>
      createRequest(input.channelID, input.requesterMessage, request),
    cancelUnbanRequest: (_root, { input }, request) => cancelRequest(input.id, request),
    regenerateVerificationCode: (_root, { input }, request) => sendEmailCode(input.userID, request),
    validateVerificationCode: (_root, { input }, request) =>
      confirmEmailCode(input.userID, input.code, request),
  },
};
