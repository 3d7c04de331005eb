/*
 * Tells the app whether to suggest following a channel, and gives one channel follower emotes. The
 * answer is worked out on each request from `world.follows` and the room's bans, so a follow, an
 * unfollow or a ban changes the next one.
 */
import type { Domain } from '../../part';
import { requireChannel } from '../../world';

export const followNudge: Domain = {
  title: 'Follow nudge',
  seed(world) {
    const owner = requireChannel(world, 'kestrel');
    // For "Wave" the id ends in `-follower-wave` and the token is `kestrelWave`.
    for (const word of ['Wave', 'Ward', 'Nest']) {
      world.emotes.push({
        __typename: 'Emote',
        id: `${owner.id}-follower-${word.toLowerCase()}`,
        setID: `local-${owner.id}`,
        token: `kestrel${word}`,
        type: 'FOLLOWER',
        assetType: 'STATIC',
        owner,
      });
    }
  },
  resolvers: {
    ChannelSelfEdge: {
      recommendedFollowNudge: ({ user }, _args, { viewer, world }) => {
        if (!viewer) return null;
        // Just a ban without an end counts. An entry with an expiry date, or no entry at all
        // (undefined), leaves the nudge allowed.
        const isBanned = world.roomOf(user.id).bans.get(viewer.id)?.expiresAt === null;
        const follows = world.follows.get(viewer.id)?.has(user.id);
        return { shouldShow: user !== viewer && !follows && !isBanned };
      },
    },
  },
  flags: { 'Recommended-Follows-Client-Follow-Callout': true },
  thingsToTry: [
    {
      title: 'The follow nudge',
      hint: 'After a few seconds a callout points at Follow. Once dismissed, it stays away for that channel.',
      channel: 'kestrel',
      forget: ['values/recommendedFollowsCalloutDismissed'],
      before: [['unfollow', { channel: 'kestrel' }]],
    },
  ],
};
