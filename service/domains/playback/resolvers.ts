import { previewSecondsLeft, startPreview } from '../../media/previews';
import { issuePlaybackToken, type PlaybackSubject } from '../../media/token';
import type { Resolvers } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';
import { countryOf } from '../audience';

/** How long the clip tokens issued from now on last. Undefined: as long as any token. */
export const clipTokenLifeOf = perWorld((): { seconds?: number } => ({}));

/** The only country in which a channel's streams may be watched, by the channel's id. */
export const regionsOf = perWorld(() => new Map<string, string>());

const tokenFor = (
  subject: PlaybackSubject,
  viewer: WorldUser | null,
  reason = 'NONE',
  options: { lifetimeSeconds?: number; isAdFree?: boolean } = {},
) => ({
  ...issuePlaybackToken(subject, { userId: viewer?.id ?? null, ...options }),
  authorization: { isForbidden: reason !== 'NONE', forbiddenReasonCode: reason },
});

/** A Nimbo member sees no ads anywhere, a subscriber none in the channel. */
const isAdFree = (world: World, viewer: WorldUser | null, channel: WorldUser): boolean =>
  viewer !== null &&
  (viewer.hasNimbo === true || world.subscriptions.get(viewer.id)?.has(channel.id) === true);

function liveToken(channel: WorldUser | null, viewer: WorldUser | null, world: World) {
  if (!channel?.stream) return null;
  const previewSeconds = previewSecondsLeft(world, channel, viewer);
  const isClosed = previewSeconds === 0;
  // Only a ban blocks playback; a timeout applies to chat alone.
  const isBanned = viewer && world.roomOf(channel.id).bans.get(viewer.id)?.expiresAt === null;
  const isElsewhere = (regionsOf(world).get(channel.id) ?? countryOf(world)) !== countryOf(world);
  const refusal = isElsewhere ? 'GEO_BLOCKED' : isClosed ? 'SUB_ONLY' : 'NONE';
  const reason = isBanned ? 'CHANNEL_RESTRICTED_BANNED_USER' : refusal;
  return tokenFor({ kind: 'live', id: channel.login }, viewer, reason, {
    lifetimeSeconds: previewSeconds ?? undefined,
    isAdFree: isAdFree(world, viewer, channel),
  });
}

export const resolvers: Resolvers = {
  Query: {
    streamPlaybackAccessToken: (_source, { channelName }, { world, viewer }) =>
      liveToken(world.userByLogin(channelName), viewer, world),
    videoPlaybackAccessToken: (_source, { id }, { world, viewer }) =>
      world.videos.has(id) ? tokenFor({ kind: 'vod', id }, viewer) : null,
  },
  Stream: {
    freePreviewEndsAt: ({ broadcaster }, _args, { world, viewer }) =>
      startPreview(world, broadcaster, viewer),
    playbackAccessToken: ({ broadcaster }, _args, { world, viewer }) => liveToken(broadcaster, viewer, world),
  },
  Clip: {
    playbackAccessToken: ({ slug }, _args, { world, viewer }) =>
      tokenFor({ kind: 'clip', id: slug }, viewer, 'NONE', {
        lifetimeSeconds: clipTokenLifeOf(world).seconds,
      }),
  },
};
