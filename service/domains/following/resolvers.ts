import type { Resolvers } from '../../part';
import type { World, WorldGame, WorldStream, WorldUser } from '../../world';
import { followedGamesOf } from '../streams';

const BLURRED_CHANNEL = 'velvet_odds';

const viewersOf = (world: World, game: WorldGame) =>
  world
    .liveChannels()
    .reduce((sum, { stream }) => sum + (stream?.game === game ? stream.viewersCount : 0), 0);

export const resolvers: Resolvers = {
  User: {
    followedVideos(user: WorldUser, { types }: { types?: string[] }, { world, viewer }) {
      const follows = user === viewer ? world.follows.get(user.id) : undefined;
      return [...world.videos.values()]
        .filter(
          ({ owner, broadcastType }) =>
            follows?.has(owner.id) && (types?.includes(String(broadcastType)) ?? true),
        )
        .sort((a, b) => String(b.publishedAt).localeCompare(String(a.publishedAt)));
    },
    followedGames: (user: WorldUser, _args, { world, viewer }) =>
      [...world.games.values()]
        .filter(({ id }) => user === viewer && followedGamesOf(user).has(id))
        .sort((a, b) => viewersOf(world, b) - viewersOf(world, a)),
  },
  Stream: {
    previewThumbnailProperties: ({ broadcaster }: WorldStream) => ({
      blurReason: broadcaster.login === BLURRED_CHANNEL ? 'BLUR_MATURE_CONTENT' : 'BLUR_NOT_REQUIRED',
    }),
  },
};
