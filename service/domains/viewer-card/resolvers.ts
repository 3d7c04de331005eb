/*
 * Answers two fields of a user: how they relate to a given channel, and which social links they
 * show. Both prefer what the world has recorded, and otherwise derive an answer from the logins,
 * the sign-up date or the broadcast settings.
 */
import type { Resolvers } from '../../part';
import type { WorldUser } from '../../world';
import { hashOf } from '../../world/random';

export const resolvers: Resolvers = {
  User: {
    relationTo: (user: WorldUser, { channelID }, { world }) => {
      const channel = world.users.get(channelID);
      if (!channel || user === channel) return null;
      const followed = world.follows.get(user.id);
      // The crowd has no follow fixtures: most follow, since some day after they signed up.
      const [joined, now] = [Date.parse(String(user.createdAt)), world.now()];
      // A share of 0.25 dates the follow a quarter of the way from sign-up to now; 0.2 or less
      // means no follow.
      const share = (hashOf(user.login + channel.login) % 100) / 100;
      const theirs = share > 0.2 ? new Date(now - (now - joined) * (1 - share)).toISOString() : null;
      return {
        followedAt: followed ? followed.get(channel.id)?.followedAt : theirs,
        subscribedMonths: world.subscriptions.get(user.id)?.get(channel.id),
      };
    },
    socials: ({ id, login, socials, broadcastSettings }: WorldUser) =>
      socials ??
      (broadcastSettings
        ? ['youtube', 'discord'].map((name) => ({
            id: `${id}-${name}`,
            name,
            title: name === 'youtube' ? 'YouTube' : 'Discord',
            url: `https://${name}.example/${login}`,
          }))
        : []),
  },
};
