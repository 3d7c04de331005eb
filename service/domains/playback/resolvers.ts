import { issuePlaybackToken, type PlaybackSubject } from '../../media/token';
import type { Resolvers } from '../../part';
import type { World, WorldUser } from '../../world';

const tokenFor = (subject: PlaybackSubject, viewer: WorldUser | null, reason = 'NONE') => ({
  ...issuePlaybackToken(subject, { userId: viewer?.id ?? null }),
  authorization: { isForbidden: reason !== 'NONE', forbiddenReasonCode: reason },
});

function liveToken(channel: WorldUser | null, viewer: WorldUser | null, world: World) {
  if (!channel?.stream) return null;
  const isMember = viewer && world.subscriptions.get(viewer.id)?.has(channel.id);
  const isClosed = channel.isSubscribersOnly && !isMember && viewer !== channel;
  // Only a ban blocks playback; a timeout applies to chat alone.
  const isBanned = viewer && world.roomOf(channel.id).bans.get(viewer.id)?.expiresAt === null;
  const reason = isBanned ? 'CHANNEL_RESTRICTED_BANNED_USER' : isClosed ? 'SUB_ONLY' : 'NONE';
  return tokenFor({ kind: 'live', id: channel.login }, viewer, reason);
}

export const resolvers: Resolvers = {
  Query: {
    streamPlaybackAccessToken: (_source, { channelName }, { world, viewer }) =>
      liveToken(world.userByLogin(channelName), viewer, world),
    videoPlaybackAccessToken: (_source, { id }, { world, viewer }) =>
      world.videos.has(id) ? tokenFor({ kind: 'vod', id }, viewer) : null,
  },
  Stream: {
    playbackAccessToken: ({ broadcaster }, _args, { world, viewer }) => liveToken(broadcaster, viewer, world),
  },
  Clip: {
    playbackAccessToken: ({ slug }, _args, { viewer }) => tokenFor({ kind: 'clip', id: slug }, viewer),
  },
};
