import type { Resolvers } from '../../part';

export const resolvers: Resolvers = {
  ChannelSelf: {
    /** Write one on the channel to see it. */
    lastUnbanRequest: ({ user }) => user.lastUnbanRequest,
  },
};
