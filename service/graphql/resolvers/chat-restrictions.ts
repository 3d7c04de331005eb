import type { Resolvers } from '../fields';

export const chatRestrictions: Resolvers = {
  ChannelSelf: {
    /** Write one on the channel to see it. */
    lastUnbanRequest: ({ user }) => user.lastUnbanRequest,
  },
};
